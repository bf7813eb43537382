import { clamp } from '../../shared/plain/clamp'
import { readRecord, safeWrite } from '../frame/pageStorage'

/** How maps feel. */
export interface MapPreferences {
  /** 0 to 100. */
  spacing: number
  /** How much a map at rest drifts, 0 to 100. */
  motion: number
  /** In percent: of every node, of themes and their like, of statements and codes. */
  bubbleSize: number
  themeSize: number
  statementSize: number
  lineWeight: number
  /** Of statements. */
  shape: 'circles' | 'cards'
  version: number
}

/** Before the second version, movement was on for everybody. */
const MAP_PREFERENCES_VERSION = 2

const MAP_RANGES = {
  spacing: { min: 0, max: 100, usual: 40 },
  motion: { min: 0, max: 100, usual: 0 },
  bubbleSize: { min: 85, max: 130, usual: 100 },
  themeSize: { min: 70, max: 140, usual: 100 },
  statementSize: { min: 70, max: 140, usual: 100 },
  lineWeight: { min: 0.7, max: 3, usual: 1.3 },
} as const

const FEEL_KEY = 'kw-map-feel'

/** A number from storage kept in its range; the fallback for anything else. */
export const bounded = (value: unknown, min: number, max: number, fallback: number): number =>
  typeof value === 'number' && Number.isFinite(value) ? clamp(value, min, max) : fallback

export function loadMapPreferences(key = FEEL_KEY): MapPreferences {
  const stored = readRecord(key)
  const number = (field: keyof typeof MAP_RANGES) => {
    const { min, max, usual } = MAP_RANGES[field]
    return bounded(stored[field], min, max, usual)
  }
  const version = bounded(stored.version, 1, MAP_PREFERENCES_VERSION, 1)
  return {
    spacing: number('spacing'),
    motion: version < MAP_PREFERENCES_VERSION ? 0 : number('motion'),
    bubbleSize: number('bubbleSize'),
    themeSize: number('themeSize'),
    statementSize: number('statementSize'),
    lineWeight: number('lineWeight'),
    shape: stored.shape === 'cards' ? 'cards' : 'circles',
    version: MAP_PREFERENCES_VERSION,
  }
}

export const saveMapPreferences = (preferences: MapPreferences, key = FEEL_KEY): void =>
  safeWrite(key, JSON.stringify(preferences))

/** What places and lengths are multiplied by: 1 at the usual spacing. */
export const mapSpacingFactor = (spacing: number): number => 0.72 + 0.007 * spacing
