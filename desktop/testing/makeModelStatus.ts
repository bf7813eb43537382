/*
 * Builds what is told of speech recognition, either with the bundled model in use or with none.
 */
import type { ModelStatus, WhisperModelInfo } from '../shared/jobs/transcription'

/** The application's own speech-recognition model is in use. */
export function makeModelStatus(fields: Partial<WhisperModelInfo> = {}): ModelStatus {
  const bundled: WhisperModelInfo = {
    path: '/opt/kelpwick/whisper-small-int8',
    name: 'whisper-small-int8',
    size_bytes: 483e6,
    languages: 'multilingual',
    source: 'bundled',
    ...fields,
  }
  // Bundled and active are one object, so a field given by the test, such as another name, shows
  // in both.
  return {
    configured: false,
    path: null,
    validation: null,
    bundled,
    active: bundled,
    missing: null,
  }
}

/** Nothing can be transcribed. */
export const noModel: ModelStatus = {
  ...makeModelStatus(),
  bundled: null,
  active: null,
  missing: 'Speech recognition still needs a model in whisper-model.',
}
