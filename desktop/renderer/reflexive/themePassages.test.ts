import { expect, test } from 'vitest'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { themePassages, themeVoices } from './themePassages'

test('a theme rests on what it quotes, what is linked to it and what has its codes, each once', () => {
  const study = [
    makeAnnotation({ id: 'linked', transcript_id: 'Ben' }),
    makeAnnotation({ id: 'other', transcript_id: 'Cara' }),
    makeAnnotation({ id: 'coded', transcript_id: 'Ann', code_ids: ['tea', 'rain'] }),
    makeAnnotation({ id: 'quoted', transcript_id: 'Ben', code_ids: ['tea'] }),
  ]
  const theme = {
    codeIds: ['rain', 'tea'],
    evidenceIds: ['quoted', 'gone'],
    linkedEvidenceIds: ['linked'],
  }
  expect(themePassages(theme, study).map(({ id }) => id)).toEqual(['linked', 'coded', 'quoted'])
  expect(themeVoices(theme, study)).toEqual(['Ben', 'Ann'])
  expect(themePassages(theme, study.slice(0, 1)).map(({ id }) => id)).toEqual(['linked'])
})
