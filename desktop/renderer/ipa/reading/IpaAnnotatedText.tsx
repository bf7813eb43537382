import type { CSSProperties } from 'react'
import { annotationFragments, type PassageFragment } from '../../../shared/coding/passageFragments'
import type { StatementSpan } from '../../../shared/coding/statementSpan'
import { fragmentColours } from '../../../shared/ipa/fragmentColours'
import { type PageStatement, pageRanges } from '../../../shared/ipa/pageStatements'
import styles from './IpaAnnotatedText.module.css'
import type { TurnItems } from './itemsBeside'
import { keyTokens } from './keyTokens'
import type { PageLook } from './PageLook'
import { statementColours } from './statementColours'

interface AnnotatedTextProps {
  text: string
  items: TurnItems
  look: Pick<PageLook, 'preferences' | 'hues'>
  /** The chosen words. */
  pending: StatementSpan | undefined
  /** The key of the statement that is being spoken. */
  voiced: string | undefined
  /** The personal theme whose statements are lit. */
  family: string
}

/**
 * A turn's text in fragments. Each says in its attributes all that lies on it: the margins, the pointer and the
 * stylesheet go by them.
 */
export function IpaAnnotatedText(props: AnnotatedTextProps) {
  const { text, items, look, pending } = props
  const onWords = look.preferences.style === 'margin' ? [] : items.statements
  const ranges = pageRanges(onWords, items.notes)
  if (ranges.length === 0 && !pending) return text
  const fragments = annotationFragments(text.length, ranges, { pending })
  return fragments.map((fragment, index) => (
    <Fragment
      key={fragment.start}
      {...props}
      fragment={fragment}
      beside={[fragments[index - 1], fragments[index + 1]]}
    />
  ))
}

interface FragmentProps extends AnnotatedTextProps {
  fragment: PassageFragment
  /** Before and after it. */
  beside: readonly [PassageFragment | undefined, PassageFragment | undefined]
}

function Fragment({ fragment, beside, text, items, look, voiced, family }: FragmentProps) {
  const { start, end, noteIds, assignmentIds, pending } = fragment
  const { style, colours } = look.preferences
  const on = assignmentIds.flatMap((id) => items.statements.find(({ key }) => key === id) ?? [])
  const bases = on.flatMap((statement) => statementColours(statement, look).base || [])
  const count = on.length + noteIds.length
  const isOne = colours === 'one'
  const isTinted = style === 'fill' && (isOne ? count > 0 : bases.length > 0)
  const isLit = (by: (statement: PageStatement) => boolean) => (other?: PassageFragment) =>
    other?.assignmentIds.some((id) => items.statements.some((one) => one.key === id && by(one)))
  const isVoiced = isLit(({ key }) => key === voiced)
  const isFamily = isLit(({ annotation }) => family !== '' && annotation?.pet === family)
  const dot = !isOne && on[0] && statementColours(on[0], look).dot
  const words = text.slice(start, end)
  return (
    <span
      className={styles.fragment}
      style={
        {
          ...fragmentColours(bases, colours === 'one' ? 'density' : colours, count),
          ...(dot && { '--annotation-marker': dot }),
        } as CSSProperties
      }
      data-ipa-fragment=""
      data-start={start}
      data-end={end}
      data-statement-ids={keyTokens(assignmentIds) || undefined}
      data-note-ids={keyTokens(noteIds) || undefined}
      data-annotation-state={pending ? 'pending' : isTinted ? 'coded' : 'plain'}
      data-selection={pending || undefined}
      data-passive-code={on.length > 0 || undefined}
      data-fresh=""
      data-bands={(!isOne && new Set(bases).size > 1) || undefined}
      data-note-mark={noteIds.length > 0 || undefined}
      data-unheld={(colours === 'theme' && on.length > 0 && bases.length === 0) || undefined}
      data-whitespace={!words.trim() || undefined}
      {...joined('voice', [isVoiced(fragment), ...beside.map(isVoiced)], 'data-voiced')}
      {...joined('family', [isFamily(fragment), ...beside.map(isFamily)], 'data-family')}
    >
      {words}
    </span>
  )
}

/** Neighbours that are lit together read as one. */
const joined = (
  what: string,
  [isLit, before, after]: readonly (boolean | undefined)[],
  name: string,
) =>
  isLit && {
    [name]: true,
    [`data-${what}-join-start`]: before || undefined,
    [`data-${what}-join-end`]: after || undefined,
  }
