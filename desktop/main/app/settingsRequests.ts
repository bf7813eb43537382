import type { profile } from '../../bridge/catalogue/profile'
import type { settings } from '../../bridge/catalogue/settings'
import { assertAvatar } from '../../shared/avatars/avatarTokens'
import { has } from '../../shared/plain/has'
import { type Handlers, OK } from '../requests/handlers'
import {
  getAllSettings,
  getInterviewerProfile,
  setInterviewerProfile,
  setSetting,
} from '../store/settings'

/** What the page may change. Everything else is written by the main process alone. */
const WRITABLE_SETTINGS = ['python_path', 'transcription_engine', 'worker_dir', 'default_language']

export const settingsRequests: Handlers<typeof settings> = {
  get: () => getAllSettings(),
  set(_request, key, value) {
    if (!has(WRITABLE_SETTINGS, key)) throw new Error(`Setting "${key}" cannot be changed here.`)
    if (!['string', 'number', 'boolean'].includes(typeof value)) {
      throw new Error(`Setting "${key}" needs a value. Nothing was changed.`)
    }
    setSetting(key, String(value))
    return OK
  },
}

export const profileRequests: Handlers<typeof profile> = {
  get: () => getInterviewerProfile(),
  set(_request, { name, avatarId = null }) {
    assertAvatar(avatarId)
    setInterviewerProfile({ name: String(name ?? ''), avatarId })
    return OK
  },
}
