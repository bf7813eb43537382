import type { HistoryNextLabels } from '../../shared/study/projectHistory'

/** Whether the study's next undo takes back how the speakers of this interview were identified: no other step names one. */
export const undoesIdentification = (
  { undoMeta }: HistoryNextLabels,
  transcriptId: string | undefined,
): boolean => transcriptId !== undefined && undoMeta?.transcriptId === transcriptId
