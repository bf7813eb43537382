import type { model } from '../../bridge/catalogue/model'
import { type Handlers, OK } from '../requests/handlers'
import { clearModelDir, getModelStatus, selectModelDir } from './transcriptionModel'

export const modelRequests: Handlers<typeof model> = {
  get: () => getModelStatus(),
  async choose({ desktop }) {
    const folder = await desktop.chooseFolder({
      title: 'Choose a local transcription model',
      message: 'Choose the folder of a faster-whisper model (it contains model.bin).',
    })
    return folder ? selectModelDir(folder) : null
  },
  setPath: (_request, path) => selectModelDir(path ?? ''),
  clear() {
    clearModelDir()
    return OK
  },
}
