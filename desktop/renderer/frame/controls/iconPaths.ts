/*
 * Builds the inner markup of the icons as strings, once, when the module is loaded. Most come from
 * Lucide drawings, imported as raw text, of which `shapes` keeps what stands between the opening
 * and the closing `svg` tag; the others are written out here, and a few mix both. As the frame is
 * cut off, whoever draws an entry has to supply the `svg` element with its view box and stroke. A
 * text without such a frame gives an empty string, so its icon would be blank and raise no error.
 */
import audio from 'lucide-static/icons/audio-lines.svg?raw'
import book from 'lucide-static/icons/book-open.svg?raw'
import calendar from 'lucide-static/icons/calendar.svg?raw'
import analysis from 'lucide-static/icons/chart-network.svg?raw'
import check from 'lucide-static/icons/check.svg?raw'
import chevronDown from 'lucide-static/icons/chevron-down.svg?raw'
import chevronLeft from 'lucide-static/icons/chevron-left.svg?raw'
import chevronRight from 'lucide-static/icons/chevron-right.svg?raw'
import clock from 'lucide-static/icons/clock.svg?raw'
import group from 'lucide-static/icons/component.svg?raw'
import eye from 'lucide-static/icons/eye.svg?raw'
import transcript from 'lucide-static/icons/file-text.svg?raw'
import merge from 'lucide-static/icons/fold-horizontal.svg?raw'
import folder from 'lucide-static/icons/folder.svg?raw'
import home from 'lucide-static/icons/house.svg?raw'
import board from 'lucide-static/icons/layout-dashboard.svg?raw'
import grid from 'lucide-static/icons/layout-grid.svg?raw'
import link from 'lucide-static/icons/link.svg?raw'
import expand from 'lucide-static/icons/maximize-2.svg?raw'
import mic from 'lucide-static/icons/mic.svg?raw'
import moon from 'lucide-static/icons/moon.svg?raw'
import panelLeft from 'lucide-static/icons/panel-left.svg?raw'
import panelRight from 'lucide-static/icons/panel-right.svg?raw'
import pencil from 'lucide-static/icons/pencil.svg?raw'
import plus from 'lucide-static/icons/plus.svg?raw'
import quote from 'lucide-static/icons/quote.svg?raw'
import retry from 'lucide-static/icons/refresh-cw.svg?raw'
import back from 'lucide-static/icons/rotate-ccw.svg?raw'
import forward from 'lucide-static/icons/rotate-cw.svg?raw'
import send from 'lucide-static/icons/send.svg?raw'
import gear from 'lucide-static/icons/settings.svg?raw'
import exportTray from 'lucide-static/icons/share.svg?raw'
import shield from 'lucide-static/icons/shield.svg?raw'
import sliders from 'lucide-static/icons/sliders-horizontal.svg?raw'
import star from 'lucide-static/icons/star.svg?raw'
import sun from 'lucide-static/icons/sun.svg?raw'
import tag from 'lucide-static/icons/tag.svg?raw'
import trash from 'lucide-static/icons/trash-2.svg?raw'
import speakers from 'lucide-static/icons/users.svg?raw'

/** The shapes of a drawing, without its frame and its stroke. */
const shapes = (svg: string) => /<svg[^>]*>([\s\S]*)<\/svg>/.exec(svg)?.[1]?.trim() ?? ''

/**
 * Fills a shape with the colour of the text and takes off the outline, which it would otherwise
 * inherit and which would make small dots and digits thicker.
 */
const SOLID = 'fill="currentColor" stroke="none"'
/**
 * A filled circle, placed in units of the 24 by 24 box. `more` sets three of them side by side, at
 * x 5, 12 and 19 and half the height; `list` sets three below each other at x 4, level with its
 * lines.
 */
const dot = (x: number, y: number, radius: number) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" ${SOLID} />`
/**
 * Gives every `<path` of a drawing the attributes in `paint`; other kinds of shape stay as they
 * are. `quote` loses its outline this way, while `starFill` sets the fill alone and so keeps the
 * same outer edge as `star`.
 */
const filled = (svg: string, paint: string) => shapes(svg).replaceAll('<path', `<path ${paint}`)

/**
 * Goes on top of the round arrows of `back10` and `forward10`. The anchor centres it on x 12, but
 * y is the baseline: digits of size 9 are about 6.5 high, so from 15.4 they reach up to about 9
 * and look centred on 12.
 */
const TEN = `<text x="12" y="15.4" ${SOLID} font-size="9" font-weight="700" text-anchor="middle">10</text>`

/** Drawn in a box of 24 by 24, as outlines in the colour of the text. */
export const PATHS = {
  sliders: shapes(sliders),
  palette: [
    ['12', '7.6', 'case'],
    ['7.4', '15.6', 'pet'],
    ['16.6', '15.6', 'get'],
  ]
    .map(([x, y, kind]) => `<circle cx="${x}" cy="${y}" r="4" fill="var(--map-${kind}-fill)" />`)
    .join(''),
  expand: shapes(expand),
  play: `<path d="M7 4.6v14.8a.8.8 0 0 0 1.2.7l12-7.4a.8.8 0 0 0 0-1.4l-12-7.4a.8.8 0 0 0-1.2.7z" ${SOLID} />`,
  pause: [6, 14.4]
    .map((x) => `<rect x="${x}" y="5" width="3.6" height="14" rx="1" ${SOLID} />`)
    .join(''),
  back10: shapes(back) + TEN,
  forward10: shapes(forward) + TEN,
  audio: shapes(audio),
  mic: shapes(mic),
  transcript: shapes(transcript),
  speakers: shapes(speakers),
  retry: shapes(retry),
  group: shapes(group),
  eye: shapes(eye),
  tag: shapes(tag).replace(/<circle.*>/, dot(7.5, 7.5, 1.4)),
  quote: filled(quote, SOLID),
  send: shapes(send),
  split:
    '<path d="M12 3v18" stroke-dasharray="2.6 3" /><path d="m6 8-4 4 4 4M2 12h6m10-4 4 4-4 4m4-4h-6" />',
  merge: shapes(merge),
  pencil: shapes(pencil),
  trash: shapes(trash),
  plus: shapes(plus),
  check: shapes(check),
  clock: shapes(clock),
  calendar: shapes(calendar),
  shield: shapes(shield),
  export: shapes(exportTray),
  more: [5, 12, 19].map((x) => dot(x, 12, 1.5)).join(''),
  home: shapes(home),
  board: shapes(board),
  help: `<circle cx="12" cy="12" r="10" /><path d="M9 9.5a3 2.5 0 0 1 6 0c0 2-2 2-3 3.5" />${dot(12, 17, 1.2)}`,
  gear: shapes(gear),
  panelLeft: shapes(panelLeft),
  panelRight: shapes(panelRight),
  link: shapes(link),
  sun: shapes(sun),
  moon: shapes(moon),
  chevronDown: shapes(chevronDown),
  chevronLeft: shapes(chevronLeft),
  chevronRight: shapes(chevronRight),
  book: shapes(book),
  target: `<circle cx="12" cy="12" r="10" /><circle cx="12" cy="12" r="5.6" />${dot(12, 12, 1.6)}`,
  folder: shapes(folder),
  analysis: shapes(analysis),
  grid: shapes(grid),
  list: `<path d="M9 5h12M9 12h12M9 19h12" />${[5, 12, 19].map((y) => dot(4, y, 1)).join('')}`,
  star: shapes(star),
  starFill: filled(star, 'fill="currentColor"'),
}

/**
 * Follows the keys of `PATHS`: a new entry is a valid name at once, and a removed one makes its
 * uses type errors. Annotating `PATHS` as a record of strings would widen this to any string.
 */
export type IconName = keyof typeof PATHS
