import styles from './DoneSeal.module.css'

const STROKE = { mini: 3.6, menu: 3.2, token: 3 }

interface DoneSealProps {
  size?: keyof typeof STROKE
  /** Just said: the seal comes down once. */
  pressed?: boolean
  /** A ring, where the mark is about to be taken back. */
  hollow?: boolean
  className?: string
}

/** The mark of an interview that the researcher has finished with. */
export const DoneSeal = ({
  size = 'mini',
  pressed = false,
  hollow = false,
  className = '',
}: DoneSealProps) => (
  <span
    aria-hidden="true"
    data-kw-done-seal=""
    data-size={size}
    data-pressed={pressed ? '' : undefined}
    data-hollow={hollow ? '' : undefined}
    className={`${styles.seal} ${className}`}
  >
    {!hollow && (
      // biome-ignore lint/a11y/noSvgWithoutTitle: the seal is hidden from speech.
      <svg viewBox="0 0 24 24" strokeWidth={STROKE[size]}>
        <path d="M6 12.5l4 4 8-9" />
      </svg>
    )}
  </span>
)
