/** How the coding reader shows the marks of codes. */
export interface MarkPreferences {
  style: MarkStyle
  /** What to go back to from "hidden". */
  lastVisible: Exclude<MarkStyle, 'hidden'>
  /** Each code in its own colour, all in one, or each in the hue of its theme. */
  colours: 'code' | 'one' | 'theme'
  /** While familiarising, codes made earlier rest. */
  quietReading: boolean
  /** The reader follows the playing voice through the text. */
  followVoice: boolean
  /** Marks step back while the recording plays. */
  quietListening: boolean
}

type MarkStyle = 'fill' | 'underline' | 'margin' | 'hidden'

export const MARK_PREF_KEY = 'kw-rta-annotation-view-v1'
/** Stored with the preferences as `v`. */
export const MARK_PREF_VERSION = 4
const EARLIER_KEY = 'kw-rta-highlight'

const DEFAULTS: MarkPreferences = {
  style: 'fill',
  lastVisible: 'fill',
  colours: 'code',
  quietReading: true,
  followVoice: true,
  quietListening: false,
}

export const VISIBLE = ['fill', 'underline', 'margin'] as const
const COLOURS = ['code', 'one', 'theme'] as const

/** What an earlier version kept under its own key. */
const EARLIER: Record<string, Partial<MarkPreferences>> = {
  minimal: { style: 'underline', lastVisible: 'underline', colours: 'one' },
  theme: { colours: 'theme' },
}

/** The preferences in the page's storage, also as earlier versions wrote them. */
export function readMarkPreferences(storage: {
  getItem(key: string): string | null
}): MarkPreferences {
  try {
    const stored = storage.getItem(MARK_PREF_KEY)
    if (stored !== null) return fromRecord(JSON.parse(stored))
    return { ...DEFAULTS, ...EARLIER[storage.getItem(EARLIER_KEY) ?? ''] }
  } catch {
    return DEFAULTS
  }
}

function fromRecord(record: Record<string, unknown>): MarkPreferences {
  const version = typeof record.v === 'number' ? record.v : 0
  const colours = oneOf(COLOURS, record.colours, 'code')
  return {
    style: oneOf([...VISIBLE, 'hidden'], record.style, 'fill'),
    lastVisible: oneOf(VISIBLE, record.lastVisible, 'fill'),
    // Before version 3, "one" was what everybody had, not a choice.
    colours: version < 3 && colours === 'one' ? 'code' : colours,
    quietReading: record.quietReading !== false,
    followVoice: version < 4 || record.followVoice !== false,
    quietListening: record.quietListening === true,
  }
}

const oneOf = <Value extends string>(values: readonly Value[], stored: unknown, usual: Value) =>
  values.find((value) => value === stored) ?? usual

export const changeMarkStyle = <Preferences extends Pick<MarkPreferences, 'style' | 'lastVisible'>>(
  preferences: Preferences,
  style: MarkStyle,
): Preferences => ({
  ...preferences,
  style,
  lastVisible: style === 'hidden' ? preferences.lastVisible : style,
})
