import { has } from '../../shared/plain/has'
import { interviewTitle as titleOf } from '../../shared/study/interviewTitle'
import { type MethodType, methodShowsIpaTools } from '../../shared/study/methodTypes'
import type { KnownJobKind } from '../jobs/jobWords'
import type { StudioSession } from '../studio/studioSession'

interface ResumeWords {
  eyebrow: string
  heading: string
  body: string
  button: string
}

interface ResumeState {
  /** The study's running job, or one that waits for its turn. The measure is what a transcription's waiting words say. */
  running?: { label: string; kind: KnownJobKind; isQueued?: boolean; measure?: string }
  /** Empty for an interview without a title; none while the study has no interview. */
  interviewTitle?: string
  /** The studio was left at this interview. */
  genuine: boolean
  /** The sentence of `whereYouWere`. */
  where?: string
  firstDraft: boolean
  /** Some of its passages are saved. */
  analysed?: boolean
  /** A recording that waits to be transcribed, in a study without interviews. */
  recording?: string | undefined
}

const READING = 'You were reading their interview.'

/** What to go on with in a study, in the order in which it matters. */
export function resumeWords(state: ResumeState): ResumeWords {
  const { running, interviewTitle, genuine, where, firstDraft, analysed, recording } = state
  if (running) {
    return {
      eyebrow: 'In progress',
      heading: running.label || 'Processing interview',
      body: runningWords(running),
      button: 'View progress',
    }
  }
  if (interviewTitle === undefined && recording !== undefined) {
    return {
      eyebrow: 'Begin',
      heading: recording,
      body: 'This recording is waiting to be transcribed.',
      button: 'Go to Interviews',
    }
  }
  if (interviewTitle === undefined) {
    return {
      eyebrow: 'Begin',
      heading: 'Your first interview',
      body: 'Import a recording to begin.',
      button: 'Add interview',
    }
  }
  const heading = titleOf(interviewTitle)
  if (genuine) {
    const eyebrow = 'Continue where you left off'
    return { eyebrow, heading, body: where || READING, button: 'Continue' }
  }
  if (analysed) return { eyebrow: 'Continue', heading, body: READING, button: 'Continue' }
  return firstDraft
    ? {
        eyebrow: 'Begin',
        heading,
        body: 'Their interview is transcribed and ready to listen back to.',
        button: 'Listen back',
      }
    : {
        eyebrow: 'Begin',
        heading,
        body: 'Their interview is ready for a first reading.',
        button: 'Begin reading',
      }
}

function runningWords(running: NonNullable<ResumeState['running']>): string {
  const { kind, isQueued, measure = '' } = running
  if (isQueued) return 'It is waiting to start.'
  if (kind !== 'transcribe') return 'Your recording is being processed on this Mac.'
  const reached = /^\d[\d:]* of \d[\d:]*$/.test(measure) && ` The words have reached ${measure}.`
  return `It is being transcribed on this Mac.${reached || ''}`
}

const STUDIO_PAGES: Partial<Record<StudioSession['page'], string>> = {
  petbuilder: 'You were building personal themes.',
  getbuilder: 'You were building group themes.',
  findings: 'You were in the findings workspace.',
  exports: 'You were in the exports workspace.',
}

export interface StudioPlace {
  method: MethodType
  studioPage?: StudioSession['page']
  /** What the studio calls the stage at which it was left; none for reading, but in the reflexive studio. */
  stageName?: string | undefined
  /** The theme that was worked on there. */
  themeName?: string | undefined
}

/** For a researcher who comes back to the studio. */
export function whereYouWere(place: StudioPlace): string {
  const { method, themeName, studioPage = 'annotate', stageName } = place
  // Methods without personal and group themes keep other stages under the pages of these and of reading.
  const isStage =
    method === 'reflexive_ta' ||
    (!methodShowsIpaTools(method) && !has(['findings', 'exports'], studioPage))
  if (!isStage) return STUDIO_PAGES[studioPage] ?? READING
  if (!stageName) return READING
  const theme = themeName?.trim()
  return theme ? `You were in ${stageName}, with “${theme}”.` : `You were in ${stageName}.`
}
