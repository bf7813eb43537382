import { expect, test } from 'vitest'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeReflexiveTheme } from '../../../testing/makeReflexiveState'
import { accountQuestions } from './accountQuestions'

const flags = { ...makeAnnotation().flags, negative_case: true }
const annotations = [
  makeAnnotation({ id: 'coded', code_ids: ['Rent'], flags }),
  makeAnnotation({ id: 'linked', flags }),
  makeAnnotation({ id: 'elsewhere', flags }),
]

test('an account is asked for what it lacks, and for what it leaves unanswered', () => {
  const home = makeReflexiveTheme({
    name: ' Home ',
    evidenceIds: ['gone', 'a', 'b'],
    commentary: { a: '  ', b: 'It shows how.' },
    codeIds: ['Rent'],
    linkedEvidenceIds: ['linked'],
  })
  const work = makeReflexiveTheme({ concept: 'Being needed', writing: 'One.', evidenceIds: ['c'] })
  expect(accountQuestions([home, work], annotations).map(({ text }) => text)).toEqual([
    '“Home” has no central organising concept yet. What do its passages share?',
    '“Home” has no interpretation yet.',
    '2 quotations in “Home” have no commentary. Are they analysed, not only illustrated?',
    '2 passages complicate “Home”. Does the account answer them?',
    'One quotation in “Unnamed theme” has no commentary. Is it analysed, not only illustrated?',
  ])
})
