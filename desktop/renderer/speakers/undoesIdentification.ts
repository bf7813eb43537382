import type { HistoryNextLabels } from '../../shared/study/projectHistory'

/** Whether the study's next undo takes back how the speakers of this interview were identified. */
export const undoesIdentification = (
  { undo, undoMeta }: HistoryNextLabels,
  transcriptId: string | undefined,
): boolean => undo === 'Identify speakers' && undoMeta?.transcriptId === transcriptId
