/*
 * Folds away a short explanation of speaker identification and a table of the facts behind a
 * transcription. The table is worked out from the current plan and the state of speech recognition
 * while it is open, so it follows changes made to the settings above it.
 */
import { useState } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { formatModelSize } from './modelFigures'
import styles from './TechnicalDetails.module.css'
import type { TranscriptionPlan } from './transcriptionPlan'
import type { SpeechRecognition } from './useSpeechRecognition'

interface TechnicalDetailsProps {
  plan: TranscriptionPlan
  recognition: SpeechRecognition
}

/** For whoever has to describe in a methods section how the words came about. */
export function TechnicalDetails({ plan, recognition }: TechnicalDetailsProps) {
  // Closed at first. The body is not merely hidden then but absent, so its rows are not computed.
  const [isOpen, setOpen] = useState(false)
  return (
    <div className={styles.details}>
      <button
        type="button"
        className={buttons.quiet}
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        <Icon name={isOpen ? 'chevronDown' : 'chevronRight'} />
        Technical details
      </button>
      {isOpen && (
        <div className={styles.body}>
          <h2>How speaker identification works</h2>
          <p>
            Kelpwick listens to the whole recording on this computer and labels who is speaking in
            each turn (for example, Interviewer and Participant) for the number of people you say
            are present. A recording with only one voice stays a single speaker. Your transcript is
            kept either way, and you can rename or correct speakers any time in the editor.
          </p>
          <h2>Technical details</h2>
          <table>
            <tbody>
              {rows(plan, recognition).map(([name, value]) => (
                <tr key={name}>
                  <th scope="row">{name}</th>
                  <td>{value}</td>
                </tr>
              ))}
            </tbody>
          </table>
        </div>
      )}
    </div>
  )
}

/**
 * Gives the table as pairs in reading order. The names also serve as React keys, so two rows must
 * not share one.
 */
function rows(
  { language, identify, speakers }: TranscriptionPlan,
  { isMock, model }: SpeechRecognition,
): [name: string, value: string][] {
  // Without a model this yields the words for a custom folder, which go unused because the rows
  // about the model are then left out.
  const source =
    model?.source === 'bundled'
      ? 'built into Kelpwick, runs on this Mac'
      : 'custom folder chosen under Settings > Advanced'
  // Spread into the list below, so that an empty array leaves no gap in the table.
  const ofModel: [string, string][] = model
    ? [
        ['Model source', source],
        ['Model size', formatModelSize(model.size_bytes)],
      ]
    : []
  // The mock preview names itself even if a model is present, while the source and size rows still
  // describe that model. Without either, the first row reads "unavailable".
  return [
    ['Transcription model', isMock ? 'mock preview' : (model?.name ?? 'unavailable')],
    ...ofModel,
    ['Audio conversion', '16 kHz mono WAV via the bundled FFmpeg libraries (LGPL build)'],
    [
      'Speaker identification',
      identify ? `on: analysed on this Mac, expecting ${speakers} speakers` : 'off',
    ],
    ['Language code', language],
    ['Disk space', 'roughly twice the audio file size'],
  ]
}
