import type { StatementMove } from '../../../shared/ipa/caseArrangements'
import type { NewDiaryEntry } from '../../../shared/records/diary'
import { read, safeWrite } from '../../frame/pageStorage'
import type { MapContent } from './MapContent'

/** A statement that went from one personal theme to another, by their names. */
export interface WhyMoveRecord {
  transcriptId: string
  /** Its text. */
  statement: string
  from: string
  to: string
}

/** Only a move between two themes that still are there has a reason worth asking for. */
export const asksWhy = (
  { from, to }: Pick<StatementMove, 'from' | 'to'>,
  themes: readonly string[],
): boolean => from !== to && themes.includes(from) && themes.includes(to)

/** A move can be undone while its reason is asked for. */
export const isStillSo = ({ cases }: MapContent, { transcriptId, statement, to }: WhyMoveRecord) =>
  cases.some(
    ({ id, statements }) =>
      id === transcriptId && statements.some(({ text, pet }) => text === statement && pet === to),
  )

const silenceKey = (projectId: string) => `kw-ipa-why-move-off:${projectId}`

export const whyMoveSilenced = (projectId: string): boolean => read(silenceKey(projectId)) === '1'
export const silenceWhyMove = (projectId: string): void => safeWrite(silenceKey(projectId), '1')

/** The reason, above the move that it is for. */
export const whyMoveEntry = (
  { transcriptId, statement, from, to }: WhyMoveRecord,
  reason: string,
): NewDiaryEntry => ({
  title: `Why this move: “${statement.trim()}”`,
  text: `${reason.trim()}\n\nMoved from “${from}” to “${to}”.`,
  tags: [],
  transcript_id: transcriptId,
  links: [from, to].map((ref) => ({ kind: 'pet', ref })),
})
