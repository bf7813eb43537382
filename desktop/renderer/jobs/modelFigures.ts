/** Minutes of work for a minute of recording: on a fast computer, and on an old one with two cores. */
type Speed = readonly [low: number, high: number]

/** Measured with the base model; the others take longer by as much as they are larger. */
const MODEL_SPEED = {
  tiny: [0.01, 0.08],
  base: [0.02, 0.15],
  small: [0.07, 0.5],
  medium: [0.2, 1.5],
  large: [0.4, 3],
  unknown: [0.07, 3],
} as const satisfies Record<string, Speed>

const SPEAKER_SPEED: Speed = [0.015, 0.1]

type SizeClass = keyof typeof MODEL_SPEED

/** The first class, from the smallest up, that the model's name speaks of. */
export function modelSizeClass(name: string): SizeClass {
  const classes = Object.keys(MODEL_SPEED) as SizeClass[]
  return classes.find((each) => name.toLowerCase().includes(each)) ?? 'unknown'
}

/** How long the words take. Without a model nobody knows, so that the range is wide. */
export const transcriptionTime = (seconds: number, model: string | undefined): string =>
  timeRange(seconds, MODEL_SPEED[modelSizeClass(model ?? '')])

export const identificationTime = (seconds: number): string => timeRange(seconds, SPEAKER_SPEED)

function timeRange(seconds: number, [low, high]: Speed): string {
  if ((seconds * high) / 60 < 1) return 'under a minute'
  const [least, most] = [low, high].map((speed) => Math.max(1, Math.round((seconds * speed) / 60)))
  if (least === most) return `about ${least} minute${least === 1 ? '' : 's'}`
  return `${least}–${most} minutes`
}

/** In decimal units, as shops and systems count: "483 MB", "1.5 GB". */
export const formatModelSize = (bytes: number): string =>
  bytes >= 1e9 ? `${(Math.round(bytes / 1e8) / 10).toFixed(1)} GB` : `${Math.round(bytes / 1e6)} MB`
