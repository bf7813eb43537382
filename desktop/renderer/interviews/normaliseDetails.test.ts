import { expect, test } from 'vitest'
import { normaliseDetails } from './normaliseDetails'

const cases: [typed: string | null, shown: string][] = [
  ['34,Repair technician , Liverpool', '34 · Repair technician · Liverpool'],
  ['34, Repair technician - Liverpool', '34 · Repair technician · Liverpool'],
  ['part-time | nurse – Leeds · night shifts', 'part-time · nurse · Leeds · night shifts'],
  ['earns 25,000 a year, two children', 'earns 25,000 a year · two children'],
  [' , - | ', ''],
  [null, ''],
]
for (const [typed, shown] of cases) {
  test(`${typed} shows as ${shown || 'nothing'}`, () => expect(normaliseDetails(typed)).toBe(shown))
}
