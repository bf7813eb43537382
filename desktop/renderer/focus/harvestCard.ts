/*
 * Paints a month's tallies on a canvas as a card of one of two shapes. The layout fixes every
 * place first, from the shape alone. Then the painter fills the paper, writes the count, the jars,
 * the hours, the month and the facts from top to bottom, and ends with the hive, the bee if there
 * is one, and the maker's line. Text goes through one helper that sets colour and font anew each
 * time, so none inherits the style of what was drawn before.
 */
import { countOf } from '../../shared/plain/countOf'
import { drawGrid } from '../avatars/drawGrid'
import { drawJar } from './drawJar'
import { jarWord, minutesLabel } from './harvestWords'
import { gridSize, HIVE_GRID, JAR_GRID } from './pictureGrids'
import { PIXEL_PALETTE } from './pixelPalette'
import type { FocusTallies } from './tallies'

export type CardShape = 'square' | 'story'

/** In pixels of the picture. */
export const CARD_SIZES: Record<CardShape, { width: number; height: number }> = {
  square: { width: 1080, height: 1080 },
  story: { width: 1080, height: 1920 },
}

const PAPER = '#f6f1e6'
const INK = '#2b2a26'
const SOFT = '#6e6a60'
const HONEY = '#c8871f'
// The page's own fonts, where the system has none of the others.
const SANS = '-apple-system, "Helvetica Neue", Arial, "Source Sans 3 Variable", sans-serif'
const SERIF = 'Georgia, "Iowan Old Style", "Source Serif 4 Variable", serif'

const MARGIN = 96
/**
 * Six jars end at 96 + 6 × 128 = 864, which leaves room for the "+n" within a width of 1080.
 */
const MOST_JARS = 6

interface HarvestCardData {
  tallies: FocusTallies
  monthLabel: string
  /** Drawn at its size beside the hive. */
  bee?: { picture: CanvasImageSource; width: number; height: number }
}

/**
 * Places of text are baselines, those of the jars and the hive are upper left corners. In a square
 * `top` is 100: the count stands on 296, the jars fill 344 to 488, the hours stand on 580.
 */
function harvestCardLayout(shape: CardShape) {
  const { width, height } = CARD_SIZES[shape]
  const top = shape === 'story' ? 300 : 100
  const at = (y: number, size: number) => ({ x: MARGIN, y, size })
  const hiveScale = 7
  const hiveSide = gridSize(HIVE_GRID).width * hiveScale
  return {
    width,
    height,
    eyebrow: at(top, 30),
    count: at(top + 196, 176),
    jars: { x: MARGIN, y: top + 244, scale: 9, gap: 20 },
    hours: at(top + 480, 50),
    month: at(top + 548, 36),
    facts: { ...at(top + 638, 38), lineHeight: 54 },
    hive: {
      x: width - MARGIN - hiveSide,
      y: height - MARGIN - hiveSide,
      scale: hiveScale,
    },
    brand: at(height - MARGIN, 26),
  }
}

/** Draws the month's harvest as a picture to share. */
export function renderHarvestCard(
  canvas: HTMLCanvasElement,
  shape: CardShape,
  { tallies, monthLabel, bee }: HarvestCardData,
): void {
  const layout = harvestCardLayout(shape)
  const { width, height, hive } = layout
  // Setting the size clears the canvas and resets its context, so it has to come before any
  // drawing setting.
  canvas.width = width
  canvas.height = height
  const context = canvas.getContext('2d')
  if (!context) return
  const write = (
    text: string,
    { x, y, size }: { x: number; y: number; size: number },
    { colour = INK, weight = 400, family = SANS } = {},
  ) => {
    context.fillStyle = colour
    context.font = `${weight} ${size}px ${family}`
    context.fillText(text, x, y)
  }

  context.imageSmoothingEnabled = false
  context.fillStyle = PAPER
  context.fillRect(0, 0, width, height)
  context.fillStyle = HONEY
  context.fillRect(0, 0, width, 12)
  const { month } = tallies
  write('FOCUS HARVEST', layout.eyebrow, { colour: SOFT, weight: 500 })
  write(jarWord(month.jars), layout.count, { weight: 500, family: SERIF })
  const rowEnd = drawJars(context, month.jars, layout.jars)
  // With 7 jars six are drawn, `rowEnd` is 864 and "+1" is written at 872.
  if (month.jars > MOST_JARS) {
    const more = { x: rowEnd + 8, y: layout.jars.y + 120, size: 48 }
    write(`+${month.jars - MOST_JARS}`, more, { colour: SOFT, weight: 500, family: SERIF })
  }
  write(`${minutesLabel(month.minutes)} of focused work`, layout.hours, { family: SERIF })
  write(monthLabel, layout.month, { colour: SOFT })
  const { y, lineHeight } = layout.facts
  for (const [line, fact] of factsOf(tallies).entries()) {
    write(fact, { ...layout.facts, y: y + line * lineHeight })
  }
  drawGrid(context, HIVE_GRID, hive.x, hive.y, hive.scale, PIXEL_PALETTE)
  if (bee) {
    // Leaves four tenths of the bee's width between her and the hive.
    const place = [hive.x - 1.4 * bee.width, hive.y - 0.4 * bee.height] as const
    context.drawImage(bee.picture, ...place, bee.width, bee.height)
  }
  write('Made with Kelpwick', layout.brand, { colour: SOFT, weight: 500 })
}

/** Answers where the next jar would stand. */
function drawJars(
  context: CanvasRenderingContext2D,
  jars: number,
  { x, y, scale, gap }: ReturnType<typeof harvestCardLayout>['jars'],
): number {
  const step = gridSize(JAR_GRID).width * scale + gap
  const shown = Math.min(jars, MOST_JARS)
  for (let jar = 0; jar < shown; jar++) drawJar(context, x + jar * step, y, scale)
  return x + shown * step
}

/**
 * Only the count of sessions is certain to be there. A streak can show without a best day: on the
 * first of a month it may still rest on yesterday's jar.
 */
const factsOf = ({ month, streak }: FocusTallies): string[] => [
  countOf(month.sessions, 'focus session'),
  ...(streak > 0 ? [`${streak}-day focus streak`] : []),
  ...(month.bestDay ? [`Best day · ${jarWord(month.bestDay.jars)}`] : []),
]
