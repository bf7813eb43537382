/*
 * Keeps settings as pairs of key and text in the app_settings table. Reading takes the whole table
 * at once, while writing and deleting touch a single row. The interviewer's profile is one such
 * row, held as JSON and cleaned both on its way in and on its way out.
 */
import { tokenOrNull } from '../../shared/avatars/avatarTokens'
import { INTERVIEWER_NAME_MAX, oneLine } from '../../shared/plain/shortLabels'
import type { AppSettings, InterviewerProfile, SettingKey } from '../../shared/study/projectRecords'
import { getDb } from './database'
import { isRecord, parseOrNull } from './jsonFiles'

/**
 * Rows under these keys can still stand in a database: getAllSettings passes over them, and
 * setSetting throws before it touches the table.
 */
const RETIRED_SETTINGS: ReadonlySet<string> = new Set(['hf_token'])
const INTERVIEWER_PROFILE_KEY = 'interviewer_profile'

interface SettingRow {
  key: string
  value: string | null
}

export function getAllSettings(): AppSettings {
  const rows = getDb().prepare('SELECT key, value FROM app_settings').all() as SettingRow[]
  const stored = Object.fromEntries(
    rows.filter(({ key }) => !RETIRED_SETTINGS.has(key)).map(({ key, value }) => [key, value]),
  )
  // For one session, so that whoever tries the application out changes nothing for good.
  const { KELPWICK_ENGINE } = process.env
  return KELPWICK_ENGINE ? { ...stored, transcription_engine: KELPWICK_ENGINE } : stored
}

export function setSetting(key: SettingKey, value: string): void {
  if (RETIRED_SETTINGS.has(key)) throw new Error(`Setting "${key}" is no longer used.`)
  getDb()
    .prepare(
      `INSERT INTO app_settings (key, value) VALUES (?, ?)
       ON CONFLICT (key) DO UPDATE SET value = excluded.value`,
    )
    .run(key, value)
}

export function deleteSetting(key: SettingKey): void {
  getDb().prepare('DELETE FROM app_settings WHERE key = ?').run(key)
}

const cleanProfile = (profile: Partial<InterviewerProfile>): InterviewerProfile => ({
  name: oneLine(profile.name, INTERVIEWER_NAME_MAX) ?? '',
  avatarId: tokenOrNull(profile.avatarId),
})

export function getInterviewerProfile(): InterviewerProfile {
  // A missing row, or text that holds no JSON record, is cleaned as an empty record, so callers
  // get a whole profile rather than null.
  const stored = parseOrNull(getAllSettings()[INTERVIEWER_PROFILE_KEY] ?? null)
  return cleanProfile(isRecord(stored) ? stored : {})
}

export function setInterviewerProfile(profile: InterviewerProfile): void {
  setSetting(INTERVIEWER_PROFILE_KEY, JSON.stringify(cleanProfile(profile)))
}
