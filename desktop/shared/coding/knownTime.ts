import type { TranscriptMeta } from '../study/projectRecords'

/** An interview that was never recorded stands at 00:00 in every turn, which says nothing. */
export const knownTime = (
  interview: Pick<TranscriptMeta, 'audio_file_id'> | null | undefined,
  time: string,
): string => (interview?.audio_file_id === null && time === '00:00' ? '' : time)
