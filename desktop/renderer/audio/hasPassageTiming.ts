import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'

/** Whether a turn's times are good enough to play it from its start to its end. */
export const hasPassageTiming = ({ start, end }: Pick<TranscriptSegment, 'start' | 'end'>) =>
  Number.isFinite(start) && start >= 0 && Number.isFinite(end) && end > start
