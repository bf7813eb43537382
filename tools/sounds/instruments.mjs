import { RATE } from './writeWav.mjs'

const SEMITONES = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 }

/** The frequency of "A4" or "Bb3". */
export function pitch(name) {
  const [, letter, flat, octave] = /^([A-G])(b?)(\d)$/.exec(name)
  const steps = SEMITONES[letter] - (flat ? 1 : 0) + 12 * (Number(octave) - 4) - SEMITONES.A
  return 440 * 2 ** (steps / 12)
}

/** Adds a tone, whose loudness and frequency may change with the seconds since it began. */
export function addTone(samples, { at = 0, seconds, loudness, frequency, partials = [1] }) {
  const first = Math.round(at * RATE)
  const count = Math.min(Math.round(seconds * RATE), samples.length - first)
  let phase = 0
  for (let i = 0; i < count; i++) {
    const time = i / RATE
    // Neither the beginning nor the end is a step: a step is a click.
    const edge = Math.min(1, time / 0.004, (count - i) / RATE / 0.03)
    const wave = partials.reduce((sum, part, n) => sum + part * Math.sin(phase * (n + 1)), 0)
    samples[first + i] += wave * edge * loudness(time)
    phase += (2 * Math.PI * frequency(time)) / RATE
  }
}

const fading = (loudness, halfLife) => (time) => loudness * 2 ** (-time / halfLife)

/** A soft stick on wood. */
export const addMallet = (samples, at, name, loudness = 0.5) =>
  addTone(samples, {
    at,
    seconds: 1.1,
    loudness: fading(loudness, 0.13),
    frequency: () => pitch(name),
    partials: [1, 0.08, 0.02, 0.16],
  })

/** A plucked string, low and round. */
export const addBass = (samples, at, name, loudness = 0.5) =>
  addTone(samples, {
    at,
    seconds: 0.9,
    loudness: fading(loudness, 0.22),
    frequency: () => pitch(name),
    partials: [1, 0.4, 0.12],
  })

/** As loud as can be without being cut off. */
export function levelled(samples) {
  const peak = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0)
  return samples.map((sample) => (sample * 0.85) / peak)
}
