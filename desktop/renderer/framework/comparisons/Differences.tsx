import { useRef } from 'react'
import type { FrameworkCaseRow } from '../../../shared/framework/frameworkCases'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { useFocusReturn } from '../../frame/dialogs/useFocusReturn'
import { useFocusSoon } from '../../frame/useFocusSoon'
import { Field } from '../../studio/Field'
import styles from './Differences.module.css'
import type { useComparing } from './useComparing'

interface DifferencesProps {
  /** Two or three. */
  cases: readonly FrameworkCaseRow[]
  comparing: ReturnType<typeof useComparing>
  onMark: (difference: string) => void
}

/** Where two cases part, in a line of what is written about them. */
export function Differences({ cases, comparing, onMark }: DifferencesProps) {
  const { pair: open, change } = comparing
  const pairs = cases.flatMap((first, index) =>
    cases.slice(index + 1).map((second) => ({
      key: `${first.id}|${second.id}`,
      first: first.name,
      second: second.name,
      names: `${first.name} and ${second.name}`,
    })),
  )
  const marked = pairs.find(({ key }) => key === open)
  const focusSoon = useFocusSoon()
  return (
    <section aria-label="Differences between these cases" className={styles.differences}>
      <p className={fields.hint}>
        Mark a difference between two cases; it is added to the comparison memo.
      </p>
      <div className={styles.pairs}>
        {pairs.map(({ key, first, second, names }) => (
          <button
            key={key}
            type="button"
            title={names}
            aria-label={`Mark a difference: ${names}`}
            aria-expanded={key === open}
            className={buttons.button}
            onClick={() => {
              if (key !== open) change({ pair: key, difference: '' })
              focusSoon(() => document.querySelector<HTMLElement>('[data-difference] textarea'))
            }}
          >
            <span className={text.oneLine}>{first} and </span>
            <span className={text.oneLine}>{second}</span>
          </button>
        ))}
      </div>
      {marked && (
        <Marker key={marked.key} names={marked.names} comparing={comparing} onMark={onMark} />
      )}
    </section>
  )
}

interface MarkerProps extends Omit<DifferencesProps, 'cases'> {
  /** Of the two cases. */
  names: string
}

function Marker({ names, comparing: { difference, change }, onMark }: MarkerProps) {
  const marker = useRef<HTMLDivElement>(null)
  useFocusReturn(marker)
  const close = () => change({ pair: '', difference: '' })
  return (
    <div ref={marker} data-difference="" className={styles.marker}>
      <Field
        label={`Difference between ${names}`}
        rows={2}
        placeholder="What differs between these two accounts?"
        value={difference}
        change={(difference) => change({ difference })}
      />
      <div className={fields.row}>
        <button
          type="button"
          disabled={!difference.trim()}
          className={buttons.button}
          onClick={() => {
            onMark(`Difference — ${names}: ${difference.trim()}`)
            close()
          }}
        >
          Save the difference
        </button>
        <button type="button" className={buttons.quiet} onClick={close}>
          Cancel
        </button>
      </div>
    </div>
  )
}
