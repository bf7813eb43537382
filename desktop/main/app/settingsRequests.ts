import type { profile } from '../../bridge/catalogue/profile'
import type { settings } from '../../bridge/catalogue/settings'
import { assertAvatar } from '../../shared/avatars/avatarTokens'
import { has } from '../../shared/plain/has'
import { PAGE_SETTINGS } from '../../shared/study/projectRecords'
import { type Handlers, OK } from '../requests/handlers'
import {
  getAllSettings,
  getInterviewerProfile,
  setInterviewerProfile,
  setSetting,
} from '../store/settings'

export const settingsRequests: Handlers<typeof settings> = {
  get: () => getAllSettings(),
  set(_request, key, value) {
    if (!has(PAGE_SETTINGS, key)) throw new Error(`Setting "${key}" cannot be changed here.`)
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
