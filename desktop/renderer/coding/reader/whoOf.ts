import type { Material } from './useMaterial'

/** With whom one speaks in the interview. */
export const whoOf = ({ transcript, interview }: Material): string =>
  transcript.value?.participant_pseudonym.trim() || interview?.title || 'this interview'
