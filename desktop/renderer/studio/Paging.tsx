import buttons from '../frame/controls/buttons.module.css'
import text from '../frame/controls/text.module.css'
import { useFocusBeside } from '../frame/useFocusBeside'
import styles from './Paging.module.css'

/** Passages on a page. */
export const PAGE_SIZE = 30

const lastPage = (total: number, size: number) => Math.max(0, Math.ceil(total / size) - 1)

/** The page to show: a list that has become shorter shows its last one. */
export const boundPage = (page: number, total: number, size = PAGE_SIZE): number =>
  Math.min(page, lastPage(total, size))

interface PagingProps {
  /** Counted from 0. */
  page: number
  /** Of what is listed. */
  total: number
  set: (page: number) => void
  /** Of a page. */
  size?: number
  /** What is listed, where several lists stand side by side. */
  label?: string
  /** The same in the words of its buttons, where nothing else tells two lists apart. */
  turns?: string
}

/** Leads through a list that is longer than a page. */
export function Paging({ page, total, set, size = PAGE_SIZE, turns, label = turns }: PagingProps) {
  const beside = useFocusBeside<HTMLElement>()
  const last = lastPage(total, size)
  const words = (way: string) => (turns ? `${way} ${turns}` : way)
  if (last === 0) return null
  return (
    <nav {...beside} aria-label={label ? `${label} pages` : 'Pages'} className={styles.paging}>
      <button
        type="button"
        className={buttons.quiet}
        disabled={page === 0}
        onClick={() => set(page - 1)}
      >
        {words('Previous')}
      </button>
      <span className={`${text.quiet} ${styles.place}`}>
        {page + 1} / {last + 1}
      </span>
      <button
        type="button"
        className={buttons.quiet}
        disabled={page >= last}
        onClick={() => set(page + 1)}
      >
        {words('Next')}
      </button>
    </nav>
  )
}
