/*
 * Works out the samples of the game's short sounds as soon as it is imported. Each builder adds
 * tones to a silent buffer of fixed length, and levelled then brings them to one peak.
 */
import { addMallet, addTone, levelled } from './instruments.mjs'
import { RATE } from './writeWav.mjs'

const silence = (seconds) => new Float64Array(seconds * RATE)

function jump() {
  const samples = silence(0.18)
  addTone(samples, {
    seconds: 0.18,
    loudness: (time) => 1 - time / 0.18,
    frequency: (time) => 300 + 2200 * time,
    partials: [1, 0, 0.1],
  })
  return samples
}

/**
 * Notes begin 0.09 s apart and ring over each other. The buffer ends 0.44 s after the last begins,
 * where addTone cuts and fades its longer tone.
 */
function bell(...names) {
  const samples = silence(0.09 * names.length + 0.35)
  names.forEach((name, i) => {
    addMallet(samples, 0.09 * i, name)
  })
  return samples
}

/** A bump, and what it does to a robot's head. */
function hit() {
  const samples = silence(0.8)
  addTone(samples, {
    seconds: 0.25,
    loudness: (time) => 2 ** (-time / 0.05),
    frequency: (time) => 70 + 110 * 2 ** (-time / 0.03),
    partials: [1, 0.5, 0.3],
  })
  addTone(samples, {
    at: 0.12,
    seconds: 0.65,
    loudness: (time) => 0.35 * (1 - time / 0.65),
    // Falls from 520 Hz and wobbles by 35 Hz, about nine and a half times a second.
    frequency: (time) => 520 - 420 * time + 35 * Math.sin(time * 60),
    partials: [1, 0, 0.12],
  })
  return samples
}

export const effects = {
  jump: levelled(jump()),
  score: levelled(bell('C6', 'F6')),
  coffee: levelled(bell('F5', 'A5', 'C6', 'F6')),
  hit: levelled(hit()),
}
