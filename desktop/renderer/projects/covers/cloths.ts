import {
  PROJECT_COVER_CLOTHS,
  type ProjectCoverCloth,
} from '../../../shared/projects/projectCovers'

interface Dye {
  name: string
  ground: string
  /** What the print is drawn in. */
  ink: string
  /** The spine. */
  deep: string
  /** A pale cloth, which takes a dark ribbon. */
  light?: boolean
}

export interface CoverCloth extends Dye {
  id: ProjectCoverCloth
}

const DYES: Record<ProjectCoverCloth, Dye> = {
  madder: { name: 'Madder', ground: '#8a3428', ink: '#b35a48', deep: '#66241b' },
  terracotta: { name: 'Terracotta', ground: '#c4724d', ink: '#e09a77', deep: '#9a5233' },
  ochre: { name: 'Ochre', ground: '#c99734', ink: '#a8781c', deep: '#9d7419', light: true },
  olive: { name: 'Olive', ground: '#75743a', ink: '#9c9a5c', deep: '#55541f' },
  moss: { name: 'Moss', ground: '#436d4d', ink: '#679370', deep: '#2f5038' },
  sea: { name: 'Sea green', ground: '#35847d', ink: '#62aca4', deep: '#26625c' },
  slate: { name: 'Slate', ground: '#4f6e8f', ink: '#7897b6', deep: '#3a5370' },
  indigo: { name: 'Indigo', ground: '#313f6c', ink: '#56659a', deep: '#212b4f' },
  plum: { name: 'Plum', ground: '#6c4264', ink: '#946387', deep: '#4f2e49' },
  heather: { name: 'Heather', ground: '#ab88a6', ink: '#c9a9c4', deep: '#8c6b87' },
  charcoal: { name: 'Charcoal', ground: '#3d3f44', ink: '#62666d', deep: '#2a2c30' },
  linen: { name: 'Linen', ground: '#dccfb2', ink: '#b9a57e', deep: '#bba985', light: true },
  sky: { name: 'Sky', ground: '#a7c3d6', ink: '#7d9fb7', deep: '#86a4ba', light: true },
  sage: { name: 'Sage', ground: '#a5b898', ink: '#7f9672', deep: '#869a79', light: true },
}

/** In the order of the choosers; a study's default cloth depends on it. */
export const CLOTHS: readonly CoverCloth[] = PROJECT_COVER_CLOTHS.map((id) => ({
  id,
  ...DYES[id],
}))

/** The label plate, pale ribbons and highlights. */
export const CREAM = '#f5eddc'
