import { EMPTY_IPA, type PersonalTheme } from '../shared/ipa/ipaThemes'

/** Named after its id, with what the test is about laid over it. */
export const makePersonalTheme = (
  id: string,
  fields: Partial<PersonalTheme> = {},
): PersonalTheme => ({
  id,
  ...EMPTY_IPA['pets.*'],
  name: id,
  created_at: '',
  updated_at: '',
  ...fields,
})
