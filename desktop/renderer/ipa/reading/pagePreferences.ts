import { type MarkPreferences, VISIBLE } from '../../../shared/coding/markPreferences'
import { has } from '../../../shared/plain/has'
import { readRecord, safeWrite } from '../../frame/pageStorage'

/** How the reading page shows statements and notes, in every study. */
export interface IpaPagePreferences extends Omit<MarkPreferences, 'colours'> {
  /** Each statement in its own colour, all in one that deepens where they meet, or in the hue of the personal theme. */
  colours: (typeof COLOURS)[number]
}

export const STYLES = [...VISIBLE, 'hidden'] as const
export const COLOURS = ['statement', 'one', 'theme'] as const

const IPA_PAGE_PREF_KEY = 'kw-ipa-page-view-v1'
/** Stored with the preferences as `v`. */
const IPA_PAGE_PREF_VERSION = 1

const DEFAULT_IPA_PAGE_PREFERENCES: IpaPagePreferences = {
  style: 'fill',
  lastVisible: 'fill',
  colours: 'statement',
  quietReading: true,
  followVoice: true,
  quietListening: false,
}

export function readIpaPagePreferences(): IpaPagePreferences {
  const usual = DEFAULT_IPA_PAGE_PREFERENCES
  const kept = readRecord(IPA_PAGE_PREF_KEY)
  const isOn = (name: 'quietReading' | 'followVoice' | 'quietListening') => {
    const value = kept[name]
    return typeof value === 'boolean' ? value : usual[name]
  }
  return {
    style: has(STYLES, kept.style) ? kept.style : usual.style,
    lastVisible: has(VISIBLE, kept.lastVisible) ? kept.lastVisible : usual.lastVisible,
    colours: has(COLOURS, kept.colours) ? kept.colours : usual.colours,
    quietReading: isOn('quietReading'),
    followVoice: isOn('followVoice'),
    quietListening: isOn('quietListening'),
  }
}

export const saveIpaPagePreferences = (preferences: IpaPagePreferences): void =>
  safeWrite(IPA_PAGE_PREF_KEY, JSON.stringify({ ...preferences, v: IPA_PAGE_PREF_VERSION }))
