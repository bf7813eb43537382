/*
 * Holds the numbers that give each cloth its surface: woven cloths are a small repeating tile,
 * felted ones layers of noise. The kind assigned to a cloth decides which of the two tables is
 * read. Sizes are in screen pixels and are turned into board units when the picture is written.
 */
import type { ProjectCoverCloth } from '../../../shared/projects/projectCovers'

type Woven = 'linen' | 'cotton' | 'canvas' | 'buckram' | 'twill' | 'silk'
type Felted = 'wool' | 'tweed'

export const CLOTH_MATERIALS: Record<ProjectCoverCloth, Woven | Felted> = {
  madder: 'buckram',
  terracotta: 'canvas',
  ochre: 'linen',
  olive: 'buckram',
  moss: 'wool',
  sea: 'silk',
  slate: 'canvas',
  indigo: 'twill',
  plum: 'silk',
  heather: 'tweed',
  charcoal: 'wool',
  linen: 'linen',
  sky: 'linen',
  sage: 'cotton',
}

interface Weave {
  /** Screen pixels from thread to thread. */
  period: number
  /** Opacities. */
  light: number
  /**
   * The light band runs across the tile and the shade band down it, like weft and warp.
   */
  shade: number
  /** Degrees. */
  turn?: number
}

export const WEAVES: Record<Woven, Weave> = {
  linen: { period: 2.2, light: 0.07, shade: 0.075 },
  cotton: { period: 1.8, light: 0.05, shade: 0.055 },
  canvas: { period: 2.8, light: 0.07, shade: 0.085 },
  buckram: { period: 3.4, light: 0.08, shade: 0.1 },
  twill: { period: 2.4, light: 0.06, shade: 0.11, turn: -45 },
  silk: { period: 1.4, light: 0.045, shade: 0.02 },
}

export interface Noise {
  /** Per screen pixel. */
  frequency: number
  octaves: number
  /** Turns the noise into specks. */
  matrix: string
  opacity: number
}

/** Black where the noise is strong. */
const darkInk = (strength: number, from: number) =>
  `0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 ${strength} 0 0 0 ${(-strength * from).toFixed(2)}`

/** White where the noise is weak. */
const paleInk = (strength: number, below: number) =>
  `0 0 0 0 1 0 0 0 0 1 0 0 0 0 1 ${-strength} 0 0 0 ${(strength * below).toFixed(2)}`

/**
 * A matrix turns the red channel into opacity. Wool's dark layer computes 1.8 × red − 1.01:
 * nothing below about 0.56, and 0.43 at a red of 0.8. Tweed's strength of 9 rises far more
 * steeply, which gives hard flecks instead of soft shading.
 */
export const FIBRES: Record<Felted, readonly Noise[]> = {
  wool: [
    { frequency: 0.75, octaves: 2, matrix: darkInk(1.8, 0.56), opacity: 0.2 },
    { frequency: 0.75, octaves: 2, matrix: paleInk(1.8, 0.44), opacity: 0.14 },
  ],
  tweed: [
    { frequency: 0.75, octaves: 2, matrix: darkInk(1.6, 0.56), opacity: 0.14 },
    { frequency: 0.55, octaves: 1, matrix: paleInk(9, 0.26), opacity: 0.5 },
    { frequency: 0.55, octaves: 1, matrix: darkInk(9, 0.76), opacity: 0.32 },
  ],
}

/**
 * Noise between about 0.44 and 0.56 leaves no mark in either layer.
 */
export const GRAIN: readonly Noise[] = [
  { frequency: 1.3, octaves: 2, matrix: darkInk(2.2, 0.56), opacity: 0.12 },
  { frequency: 1.3, octaves: 2, matrix: paleInk(2.2, 0.44), opacity: 0.1 },
]
