/*
 * Checks the words shown for a job under way, one test to each row of a table.
 */
import { expect, test } from 'vitest'
import { waitWords } from './jobWords'

/**
 * A row holds the test's name, the one argument of waitWords and the text it must give. The first
 * row shows that counted minutes win over the words for the stage. In the second, 75:00 is 4500
 * seconds, which formatTimestamp writes as 1:15:00.
 */
const cases: [rule: string, ...Parameters<typeof waitWords>, words: string][] = [
  [
    'says how much has been transcribed',
    { kind: 'transcribe', stage: 'transcribing', message: 'Transcribed 3:05 of 42:10' },
    '03:05 of 42:10',
  ],
  [
    'folds minutes into hours',
    { kind: 'transcribe', message: 'Transcribed 75:00 of 90:00' },
    '1:15:00 of 1:30:00',
  ],
  ['knows the stages', { kind: 'transcribe', stage: 'converting' }, 'Preparing the recording.'],
  ['waits for the rest', { kind: 'transcribe', stage: 'preprocessing' }, 'Getting ready.'],
  ['waits for its turn', { kind: 'transcribe', status: 'queued' }, 'Waiting to start'],
  ['hears voices', { kind: 'transcribe', stage: 'assigning' }, 'Telling the voices apart.'],
  [
    'tells voices apart alone',
    { kind: 'diarize', stage: 'diarizing' },
    'Telling the voices apart.',
  ],
  [
    'expects no words of an identification',
    { kind: 'diarize', stage: 'transcribing' },
    'Getting ready.',
  ],
  ['repeats what it has no words for', { kind: 'export', message: 'Page 3' }, 'Page 3'],
]
for (const [rule, job, words] of cases) test(rule, () => expect(waitWords(job)).toBe(words))
