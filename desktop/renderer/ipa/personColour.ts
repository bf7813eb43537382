import { participantColour } from '../audio/participantColour'
import { recordIn } from '../study/recordIn'
import type { StudioDesk } from './StudioDesk'

const NO_INTERVIEW = { color: null, participant: '', title: '', id: '' }

/** The colour of an interview's participant; one for all of those whose interview is gone. */
export const personColour = ({ project }: StudioDesk, transcriptId: string): string =>
  participantColour(recordIn(project.transcripts, transcriptId) ?? NO_INTERVIEW)
