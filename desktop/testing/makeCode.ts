import { type Code, EMPTY_CODES } from '../shared/coding/codes'

/** A code with a name alone, with what the test is about laid over it. */
export const makeCode = (fields: Partial<Code> = {}): Code => ({
  id: 'home',
  ...EMPTY_CODES['*'],
  name: 'Home',
  color: '#5f7457',
  created_at: '2026-01-01T00:00:00.000Z',
  updated_at: '2026-01-01T00:00:00.000Z',
  ...fields,
})
