/*
 * Renders the words for the front and the back of a card, without position or type size, which the
 * caller sets round them. Both sides hand their colours to the stylesheet as custom properties.
 * The texts that have to fit their box carry data-fit, so that they can be found and measured.
 */
import type { CSSProperties } from 'react'
import { inOrder } from '../sheets/inOrder'
import styles from './CardGroup.module.css'
import { deep, PAPER_INK } from './cardColours'
import { type CardBack, type CutCard, hueOf } from './cutRuns'

interface CardGroupProps {
  card: CutCard
  /** Too full for its box at any size that the others have: its words may break anywhere. */
  isTight?: boolean
}

/** The words on the front of a card. What is fitted and what is printed is the same. */
export function CardGroup({ card, isTight = false }: CardGroupProps) {
  const { text, lead, theme, blank, source } = card
  // A card may have no hue. The small print then falls back to PAPER_INK, since deep needs a
  // colour to mix.
  const hue = hueOf(card)
  // The first that exists wins: the fixed words of a blank card, then the word of its lead, then
  // the theme's name. Without any of them no kicker is drawn.
  const kicker = blank ? 'A theme of your own' : (lead?.word ?? theme?.name)
  const colours = { '--hue': hue, '--deep': hue ? deep(hue) : PAPER_INK } as CSSProperties
  // An empty string sets a data attribute and undefined leaves it out; React would write a plain
  // false as the text "false". The rule is only for a card with a hue and no lead.
  return (
    <div
      className={styles.group}
      style={colours}
      data-lead={lead && ''}
      data-blank={blank && ''}
      data-tight={isTight ? '' : undefined}
    >
      {hue && !lead && <hr className={styles.rule} />}
      {kicker && <Kicker>{kicker}</Kicker>}
      {blank ? (
        <WritingLines count={2} />
      ) : (
        <p className={styles.words} dir="auto" data-fit>
          {text}
        </p>
      )}
      {source && (
        <p className={styles.source} dir="auto">
          {source}
        </p>
      )}
    </div>
  )
}

const Kicker = ({ children }: { children: string }) => (
  <p className={styles.kicker} dir="auto">
    {children}
  </p>
)

/**
 * Spreading fills the holes of Array(count), which map would skip. A count of 0 draws nothing.
 */
const WritingLines = ({ count }: { count: number }) =>
  inOrder([...Array(count)], () => <hr className={styles.line} />)

/** What is printed behind a card. */
export function BackGroup({ back, hue }: { back: CardBack; hue: string | undefined }) {
  // The defaults let a back leave out any part. Each quotation is a data-fit text of its own,
  // while all of holds share one, and more counts what was left out: 3 prints "and 3 more".
  const { title, words = [], holds = [], more = 0, source, lines = 0 } = back
  const colours = { '--deep': hue ? deep(hue) : PAPER_INK } as CSSProperties
  return (
    <div className={`${styles.group} ${styles.back}`} style={colours}>
      {title && <Kicker>{title}</Kicker>}
      {inOrder(words, (quote) => (
        <div className={styles.quotation}>
          <p className={styles.quote} dir="auto" data-fit>
            “{quote.text}”
          </p>
          {quote.source && <p className={styles.source}>{quote.source}</p>}
        </div>
      ))}
      {holds.length > 0 && (
        <div className={styles.holds} data-fit>
          {inOrder(holds, (text) => (
            <p dir="auto">{text}</p>
          ))}
        </div>
      )}
      {more > 0 && <p className={styles.source}>and {more} more</p>}
      {source && <p className={styles.source}>{source}</p>}
      <WritingLines count={lines} />
    </div>
  )
}
