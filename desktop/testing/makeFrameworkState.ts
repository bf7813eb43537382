/*
 * Builds framework records for tests from the shared empty ones. In each builder the given fields
 * are spread last, so they win over the id and the empty values.
 */
import {
  EMPTY_FRAMEWORK,
  type FrameworkCategory,
  type FrameworkComparison,
  type FrameworkFinding,
  type FrameworkState,
} from '../shared/framework/frameworkState'

/** A framework without categories, with what the test is about laid over it. */
export const makeFrameworkState = (fields: Partial<FrameworkState> = {}): FrameworkState => ({
  version: 1,
  revision: 'some',
  ...EMPTY_FRAMEWORK[''],
  ...fields,
})

/**
 * Has a name besides its id, so a list shows Waiting unless the test names it otherwise.
 */
export const makeFrameworkCategory = (
  fields: Partial<FrameworkCategory> = {},
): FrameworkCategory => ({
  id: 'category',
  ...EMPTY_FRAMEWORK['categories.*'],
  name: 'Waiting',
  ...fields,
})

export const makeFrameworkComparison = (
  fields: Partial<FrameworkComparison> = {},
): FrameworkComparison => ({
  id: 'comparison',
  ...EMPTY_FRAMEWORK['comparisons.*'],
  ...fields,
})

/**
 * Nothing is written in it but the id, which a test with several findings must set apart.
 */
export const makeFrameworkFinding = (fields: Partial<FrameworkFinding> = {}): FrameworkFinding => ({
  id: 'finding',
  ...EMPTY_FRAMEWORK['findingsSections.*'],
  ...fields,
})
