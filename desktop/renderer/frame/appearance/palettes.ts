/*
 * Builds the six palettes, one by day and one at night for each room, when the module loads.
 * `palette` turns a few base colours into the full set of custom properties by mixing, and lays
 * hand-picked overrides on top. The rest of the program takes a palette by room and theme, or uses
 * the flat lists at the end.
 */
import { controlBorder, mix } from './colour'

/**
 * The order counts: it sets the order of `palettes` and of the room buttons.
 */
export const ROOMS = ['standard', 'tide', 'clay'] as const
export type Room = (typeof ROOMS)[number]
export type Theme = 'light' | 'dark'

interface Palette {
  /**
   * Also written to storage, where its beginning tells the room: 'tide-night' is read as tide. An
   * id in the rooms tide or clay must therefore start with the room's name, since anything unknown
   * is read as standard.
   */
  id: string
  name: string
  room: Room
  theme: Theme
  /** Custom properties of the document root, each a colour. */
  tokens: Record<string, string>
}

interface BaseColours {
  paper: string
  raised: string
  inset: string
  ink: string
  soft: string
  faint: string
  accent: string
  /** Text on the accent. */
  accentInk: string
  /** In the order of `MAP_KINDS`. */
  categories: readonly string[]
  /**
   * The place in the list becomes part of the name: the first gives `--map-participant-0-fill` and
   * `--map-participant-0-border`.
   */
  participants: readonly string[]
  /**
   * Laid over the derived tokens, so these win. They may also add names that are not derived, such
   * as `--ink-deep`.
   */
  overrides?: Record<string, string>
}

/** Cases, personal themes, group themes, experiential statements, and items in no group. */
const MAP_KINDS = ['case', 'pet', 'get', 'es', 'loose'] as const

/**
 * Both lists have six colours, so day and night set the same participant tokens.
 */
const lightParticipants = ['#78a5ad', '#c3947d', '#a0ac75', '#ad92b0', '#c1b575', '#8ba9bf']
const darkParticipants = ['#8ec6cf', '#e3ad92', '#b9ce93', '#cdb0d4', '#dfcb88', '#a6bdd9']

export function palette(
  id: string,
  name: string,
  room: Room,
  theme: Theme,
  base: BaseColours,
): Palette {
  const { paper, raised, inset, ink, accent } = base
  const dark = theme === 'dark'
  // Mixes from the raised paper toward the colour, far less for a fill than for a border. By day
  // on #ffffff, #bad0d9 gives the fill #dee8ed and the border #c1d5dd. A category with no colour
  // falls back to the raised paper, so its fill and border look the same as the ground.
  const onMap = (name: string, colour = raised) => ({
    [`--map-${name}-fill`]: mix(raised, colour, dark ? 0.16 : 0.48),
    [`--map-${name}-border`]: mix(raised, colour, dark ? 0.8 : 0.9),
  })
  // Later entries replace earlier ones, so the overrides must stay last. `--accent-strong` moves
  // away from the paper: toward black by day and toward white at night. By day in Tide, #3d5159
  // becomes #324249.
  const tokens = {
    '--paper': paper,
    '--paper-raised': raised,
    '--paper-inset': inset,
    '--ink': ink,
    '--ink-soft': base.soft,
    '--ink-faint': base.faint,
    '--accent': accent,
    '--accent-strong': mix(accent, dark ? '#ffffff' : '#000000', 0.18),
    '--accent-soft': mix(paper, accent, dark ? 0.14 : 0.12),
    '--accent-ink': base.accentInk,
    '--border': mix(paper, ink, 0.23),
    '--border-strong': mix(paper, ink, 0.43),
    '--control-border': controlBorder(paper, raised, inset, ink),
    ...Object.assign({}, ...MAP_KINDS.map((kind, i) => onMap(kind, base.categories[i]))),
    ...Object.assign({}, ...base.participants.map((one, i) => onMap(`participant-${i}`, one))),
    ...base.overrides,
  }
  return { id, name, room, theme, tokens }
}

/**
 * The type demands both themes for every room, but not that the room and theme passed to `palette`
 * agree with the keys they stand under.
 */
const rooms: Record<Room, Record<Theme, Palette>> = {
  standard: {
    light: palette('standard', 'Paper by day', 'standard', 'light', {
      paper: '#f8f6f1',
      raised: '#ffffff',
      inset: '#f0ece4',
      ink: '#2b2a26',
      soft: '#5c584f',
      faint: '#736d63',
      accent: '#5f7457',
      accentInk: '#ffffff',
      categories: ['#bad0d9', '#bfd0b8', '#d1c5da', '#ded0b2', '#d9d4bf'],
      participants: lightParticipants,
      overrides: {
        '--border': '#e3ddd1',
        '--border-strong': '#c9c1b2',
        '--accent-soft': '#e9ede5',
        '--accent-strong': '#4a5d44',
      },
    }),
    dark: palette('standard-dark', 'Paper at night', 'standard', 'dark', {
      paper: '#1f1d1a',
      raised: '#27241f',
      inset: '#1a1816',
      ink: '#dcd6cc',
      soft: '#cbc2b3',
      faint: '#aca293',
      accent: '#8eae9a',
      accentInk: '#15251c',
      categories: ['#8caec1', '#a5bc96', '#b6a3c6', '#ccb887', '#c4bba2'],
      participants: darkParticipants,
      overrides: {
        '--border': '#3a352e',
        '--border-strong': '#5c5449',
        '--ink-deep': '#e6e0d5',
      },
    }),
  },
  tide: {
    light: palette('tide', 'Tide by day', 'tide', 'light', {
      paper: '#d8e5e5',
      raised: '#edf3ef',
      inset: '#c5d8d9',
      ink: '#273d45',
      soft: '#3e555d',
      faint: '#475e64',
      accent: '#3d5159',
      accentInk: '#edf4f1',
      categories: ['#78a5ad', '#bad6d8', '#95b1a7', '#b9c4bd', '#d4d2b7'],
      participants: lightParticipants,
      overrides: {
        '--map-pet-fill': '#c3d9dc',
        '--map-pet-border': '#6f979d',
        '--map-loose-border': '#98977a',
      },
    }),
    dark: palette('tide-night', 'Tide at night', 'tide', 'dark', {
      paper: '#24363d',
      raised: '#30464e',
      inset: '#1e2e34',
      ink: '#e4efeb',
      soft: '#c5d7d8',
      faint: '#aec6ca',
      accent: '#bad6d8',
      accentInk: '#20353b',
      categories: ['#8ec6cf', '#bad6d8', '#a9c5ae', '#bdc9bd', '#d4d2b7'],
      participants: darkParticipants,
    }),
  },
  clay: {
    light: palette('clay', 'Clay by day', 'clay', 'light', {
      paper: '#e8dfd0',
      raised: '#f3eddf',
      inset: '#d8cfbb',
      ink: '#452d2a',
      soft: '#624841',
      faint: '#6a514a',
      accent: '#703f37',
      accentInk: '#f5efdf',
      categories: ['#87aaa9', '#c59887', '#b6b68b', '#cdbda0', '#d4d2b7'],
      participants: lightParticipants,
      overrides: { '--map-loose-border': '#98977a' },
    }),
    dark: palette('clay-night', 'Clay at night', 'clay', 'dark', {
      paper: '#352926',
      raised: '#483631',
      inset: '#2b2220',
      ink: '#f3ead7',
      soft: '#ddcebd',
      faint: '#ccb9aa',
      accent: '#d4d2b7',
      accentInk: '#352824',
      categories: ['#9bc5c5', '#daa392', '#c9cd9c', '#d8c4a2', '#d4d2b7'],
      participants: darkParticipants,
    }),
  },
}

/**
 * Day comes before night in each room, so the first entry is Paper by day.
 */
export const palettes: readonly Palette[] = ROOMS.flatMap((room) => [
  rooms[room].light,
  rooms[room].dark,
])

/**
 * Hands out the one shared object, not a copy: whoever needs other tokens must build a new record,
 * as a change here would last for every later repaint.
 */
export const paletteFor = (room: Room, theme: Theme): Palette => rooms[room][theme]

/** Every name that some palette sets: what a repaint clears first. */
export const paletteTokens: readonly string[] = [
  ...new Set(palettes.flatMap(({ tokens }) => Object.keys(tokens))),
]
