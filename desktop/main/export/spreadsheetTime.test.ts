import { expect, test } from 'vitest'
import { spreadsheetTime } from './spreadsheetTime'

test.each([
  [65.9, '0:01:05'],
  [86400, '24:00:00'],
  [-3, '0:00:00'],
  [Number.NaN, ''],
  [' 12:34 ', '0:12:34'],
  ['1:02:03', '1:02:03'],
  ['1:5', ''],
  ['', ''],
  [null, ''],
])('%j reads as %j', (time, text) => expect(spreadsheetTime(time)).toBe(text))
