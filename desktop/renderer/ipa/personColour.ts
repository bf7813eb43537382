import { participantColour } from '../audio/participantColour'
import { recordIn } from '../study/recordIn'
import type { StudioDesk } from './StudioDesk'

const NO_INTERVIEW = { color: null, title: '', id: '' }

/** The colour of somebody who speaks in an interview, also once that is gone. */
export const personColour = ({ project }: StudioDesk, transcriptId: string, name: string): string =>
  participantColour(recordIn(project.transcripts, transcriptId) ?? NO_INTERVIEW, name)
