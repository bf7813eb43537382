import type { Annotation } from '../../../shared/coding/annotations'
import type { MapCard, MapPaperSource, MapTheme } from '../../../shared/paper/paper'
import { nameInTranscript, participantNameOf } from '../../../shared/speakers/participantName'
import type { ProjectMeta, TranscriptMeta } from '../../../shared/study/projectRecords'
import type { TranscriptDocument } from '../../../shared/transcript/transcriptDocument'

/** What one kind of map has to print; the rest is the same for all. */
export type MapContent = Pick<
  MapPaperSource,
  'title' | 'itemWord' | 'themeWord' | 'items' | 'themes' | 'labels'
>

/** Whom the cards of an interview name: its participant, as far as anything tells, else its title. */
export function mapParticipant(
  { interviewer_name }: Pick<ProjectMeta, 'interviewer_name'>,
  { id, title }: Pick<TranscriptMeta, 'id' | 'title'>,
  document: TranscriptDocument | undefined,
  annotations: readonly Annotation[],
): string {
  const spoken = document && nameInTranscript(document, interviewer_name ?? '')
  return participantNameOf(id, [], annotations, spoken) || title?.trim() || 'Interview'
}

/** Where something was said, for the foot of its card. */
export const placeLine = (participant: string, line: number, timestamp = ''): string =>
  [participant, line && `L${line}`, timestamp].filter(Boolean).join(' · ')

/** The words in the nodes of the map as it is arranged. */
export const nodeLabels = (
  items: readonly MapCard[],
  themes: readonly MapTheme[],
): Record<string, string> =>
  Object.fromEntries([
    ...items.map(({ node, text }) => [node, text]),
    ...themes.map(({ node, name }) => [node, name]),
  ])

/** The place of cards that are in no theme. */
export const LOOSE_LABEL = { loose: 'Not yet in a theme' }
