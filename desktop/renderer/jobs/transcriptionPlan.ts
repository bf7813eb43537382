/*
 * Turns the researcher's choices into the options of a transcription, and into two sentences that
 * describe it beforehand. The summary also depends on the active model, and the estimate on the
 * recording's length.
 */
import type { TranscriptionOptions } from '../../shared/jobs/transcription'
import { languageName } from './interviewLanguages'
import { identificationTime, transcriptionTime } from './modelFigures'
import type { SpeechRecognition } from './useSpeechRecognition'

/** What the researcher settles before a transcription. */
export interface TranscriptionPlan {
  /** "auto", or a language code. */
  language: string
  identify: boolean
  /**
   * Has an effect only while identify is set.
   */
  speakers: number
}

/**
 * The count is passed as an exact number, so the lower and upper bounds stay null.
 */
export const optionsOf = ({
  language,
  identify,
  speakers,
}: TranscriptionPlan): TranscriptionOptions =>
  identify
    ? {
        language,
        diarize: true,
        speakers: { num_speakers: speakers, min_speakers: null, max_speakers: null },
      }
    : { language, diarize: false }

/** The plan in one sentence. */
export function planSummary(plan: TranscriptionPlan, { isMock, model }: SpeechRecognition): string {
  const { language, identify, speakers } = plan
  // With such a model "auto" has nothing to detect, and the summary says "in English". The mock
  // preview uses no model, so its languages don't count.
  const knowsOnlyEnglish = !isMock && model?.languages === 'en'
  const custom = model?.source === 'custom' ? model.name : 'the built-in model'
  const phrases = [
    `Transcribing with ${isMock ? 'the mock preview' : custom}`,
    identify ? `${speakers} speakers identified` : 'speaker labels added later',
    language === 'auto' && !knowsOnlyEnglish
      ? 'language detected automatically'
      : `in ${languageName(language === 'auto' ? 'en' : language)}`,
  ]
  return `${phrases.join(', ')}.`
}

/** How long it should take, for a recording whose length is known. */
export function planTime(
  { identify }: TranscriptionPlan,
  seconds: number,
  { model }: SpeechRecognition,
): string {
  // An hour with a base model gives "1–9 minutes (+ 1–6 minutes for speaker labels)".
  const voices = identify ? ` (+ ${identificationTime(seconds)} for speaker labels)` : ''
  return `Estimated time: ${transcriptionTime(seconds, model?.name)}${voices}.`
}
