import type { ReflexiveState, ReflexiveTheme } from '../shared/reflexive/reflexiveState'

/** A workspace without themes, with what the test is about laid over it. */
export const makeReflexiveState = (fields: Partial<ReflexiveState> = {}): ReflexiveState => ({
  version: 1,
  revision: 'some',
  introduction: '',
  themes: [],
  layout: { spacing: 40, positions: {} },
  ...fields,
})

/** A candidate theme in which nothing is written yet. */
export const makeReflexiveTheme = (fields: Partial<ReflexiveTheme> = {}): ReflexiveTheme => ({
  id: 'theme',
  name: '',
  concept: '',
  memo: '',
  writing: '',
  status: 'candidate',
  codeIds: [],
  evidenceIds: [],
  ...fields,
})
