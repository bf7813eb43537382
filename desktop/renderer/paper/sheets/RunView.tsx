/*
 * Draws one run of a paragraph as the first of these that applies: a picture, a square, a tab of
 * fixed least width, or text with its own look.
 */
import type { CSSProperties } from 'react'
import type { PaperRun } from '../document/documentModel'
import styles from './run.module.css'

export function RunView({ run }: { run: PaperRun }) {
  const { text, picture, pictureCm = 0.5, square, tab } = run
  if (picture) {
    const side = `${pictureCm}cm`
    return (
      <img className={styles.picture} src={picture} alt="" style={{ width: side, height: side }} />
    )
  }
  // Being hidden also keeps the square out of `charactersOn`. Its two characters aren't in the
  // run's text, so counting them would move the cut of a paragraph.
  if (square) {
    return (
      <span aria-hidden className={styles.square} style={{ color: square }}>
        ■{' '}
      </span>
    )
  }
  // Compared with undefined, so that a tab of 0 still counts as one.
  if (tab !== undefined) {
    return (
      <span className={styles.tab} style={{ minWidth: `${tab}cm` }}>
        {text}
      </span>
    )
  }
  // Text without a look of its own stays a bare text node, with no span around it.
  const look = lookOf(run)
  return look ? (
    <span className={run.caps ? styles.caps : undefined} style={look}>
      {text}
    </span>
  ) : (
    text
  )
}

/** Nothing for words that look as their paragraph does. */
function lookOf({
  bold,
  italic,
  size,
  colour,
  fill,
  label,
  caps,
}: PaperRun): CSSProperties | undefined {
  if (!(bold || italic || size || colour || fill || label || caps)) return undefined
  return {
    fontWeight: bold ? 700 : undefined,
    fontStyle: italic ? 'italic' : undefined,
    fontSize: size && `${size}pt`,
    fontFamily: label ? 'var(--label-face)' : undefined,
    color: colour,
    backgroundColor: fill,
  }
}
