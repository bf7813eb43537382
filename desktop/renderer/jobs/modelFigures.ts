/** Minutes of work for a minute of recording: at best, and at worst. */
type Speed = readonly [low: number, high: number]

const MODEL_SPEED = {
  tiny: [0.3, 0.8],
  base: [0.5, 1],
  small: [0.7, 1.5],
  medium: [1.5, 3],
  large: [3, 8],
  unknown: [1, 3],
} as const satisfies Record<string, Speed>

const SPEAKER_SPEED: Speed = [0.15, 0.5]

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
