import type { CSSProperties } from 'react'
import type { PaperParagraph, PaperRun, ParagraphStyle } from '../document/documentModel'
import { isLeftwards } from '../document/isLeftwards'
import { inOrder } from './inOrder'
import styles from './paragraph.module.css'
import { RunView } from './RunView'

const HEADINGS: Partial<Record<ParagraphStyle, 'h1' | 'h2' | 'h3'>> = {
  title: 'h1',
  h1: 'h1',
  h2: 'h2',
  h3: 'h3',
}

const points = (size: number | undefined) => (size === undefined ? undefined : `${size}pt`)

interface ParaViewProps {
  para: PaperParagraph
  /** On its page: there is no space above it. */
  first?: boolean
}

export function ParaView({ para, first = false }: ParaViewProps) {
  const { runs, style, indent, hanging, before, after, head, tail } = para
  const Element = HEADINGS[style] ?? 'p'
  const small = smallPrint(runs)
  const isEmpty = runs.every(({ text, picture, square }) => !text && !picture && !square)
  const look = {
    '--before': first || tail ? '0pt' : points(before),
    '--after': head ? '0pt' : points(after),
    marginInlineStart: indent && `${indent}cm`,
    paddingInlineStart: hanging && `${hanging}cm`,
    textIndent: hanging && !tail ? `${-hanging}cm` : undefined,
    fontSize: points(small),
  } as CSSProperties
  return (
    <Element
      className={`${styles.para} ${styles[style]} ${small ? styles.small : ''}`}
      style={look}
      dir={isLeftwards(para) ? 'rtl' : undefined}
      data-tail={tail || undefined}
    >
      {/* One that can be seen, so that nothing takes a line too. */}
      {isEmpty && '\u200b'}
      {inOrder(runs, (run) => (
        <RunView run={run} />
      ))}
    </Element>
  )
}

/** Its size, where everything in words is small print: the lines are then as close as that is. */
function smallPrint(runs: readonly PaperRun[]): number | undefined {
  const written = runs.filter(({ picture, square }) => !picture && !square)
  if (written.length === 0 || !written.every((run) => run.label)) return undefined
  return Math.max(...written.map(({ size = 8.5 }) => size))
}
