/*
 * Stores a recent place for a reflexive study and checks the sentence placeLeft makes of it.
 */
import { expect, test } from 'vitest'
import { makeProject } from '../../testing/makeProject'
import { writeRecentPlace } from '../reflexive/recentPlace'
import { placeLeft } from './placeLeft'

const project = { ...makeProject({ method_type: 'reflexive_ta' }), transcripts: [], audioFiles: [] }

for (const [stage, where] of [
  ['review', 'You were in Review themes, with “Limbo”.'],
  ['code', 'You were in Read & code.'],
  ['elsewhere', 'You were reading their interview.'],
] as const) {
  // The same theme is stored each time, yet only the review stage names it; an unknown stage falls
  // back to reading.
  test(`a reflexive study that was left at ${stage}: ${where}`, () => {
    writeRecentPlace(project.id, { stage, caseId: '', themeId: 'limbo' })
    expect(placeLeft(project, new Map([['limbo', 'Limbo']])).where).toBe(where)
  })
}
