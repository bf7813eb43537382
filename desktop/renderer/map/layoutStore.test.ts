/*
 * Runs the layout store on a minimal workspace that holds one study, to check scaling, merging and
 * rounding of places, and that an unchanged arrangement leaves the study alone.
 */
import { expect, test } from 'vitest'
import type { StudioMapLayout } from '../../shared/studio/methodWorkspace'
import { layoutStore } from './layoutStore'

interface Study {
  layout?: StudioMapLayout
}

/**
 * An edit replaces the parameter itself, so both getters answer the newest study.
 */
function open(study: Study) {
  const workspace = {
    get: () => study,
    edit: (change: (now: Study) => Study) => {
      study = change(study)
    },
  }
  return { store: layoutStore(workspace, 'Arrange category map'), get: () => study }
}

test('places follow the spacing, and what is not on the map keeps its own', () => {
  const layout = { spacing: 0, positions: { shown: { x: 72, y: 0 }, folded: { x: -72, y: 36 } } }
  const { store, get } = open({ layout })
  expect(store.load(100, '')?.shown?.x).toBeCloseTo(142)
  store.save(100, { shown: { x: 10.4, y: 2 }, lost: { x: 20_000, y: 0 } }, '')
  // The folded place grows by 142/72, from -72 and 36 to -142 and 71; 10.4 is rounded, and the far
  // one is left out.
  expect(get().layout).toEqual({
    spacing: 100,
    positions: { shown: { x: 10, y: 2 }, folded: { x: -142, y: 71 } },
  })
})

test('a map that settles where it was changes nothing', () => {
  const { store, get } = open({ layout: { spacing: 50, positions: { one: { x: 3, y: 4 } } } })
  const before = get()
  store.save(50, { one: { x: 3.2, y: 3.9 } }, '')
  // Rounding gives 3 and 4 again, so the very same object must come back.
  expect(get()).toBe(before)
})

test('without an arrangement the map makes its own', () => {
  expect(open({}).store.load(50, '')).toBeUndefined()
})
