import {
  EMPTY_REFLEXIVE,
  type ReflexiveState,
  type ReflexiveTheme,
} from '../shared/reflexive/reflexiveState'

/** A workspace without themes, with what the test is about laid over it. */
export const makeReflexiveState = (fields: Partial<ReflexiveState> = {}): ReflexiveState => ({
  version: 1,
  revision: 'some',
  ...EMPTY_REFLEXIVE[''],
  ...fields,
})

/** A candidate theme in which nothing is written yet. */
export const makeReflexiveTheme = (fields: Partial<ReflexiveTheme> = {}): ReflexiveTheme => ({
  id: 'theme',
  ...EMPTY_REFLEXIVE['themes.*'],
  ...fields,
})
