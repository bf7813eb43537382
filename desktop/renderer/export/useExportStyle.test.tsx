/*
 * Tests the hook through a tiny component and real local storage. Screen copies what the hook
 * returns into two module variables, and the tests change and read the style through those.
 */
import { flushSync } from 'react-dom'
import { beforeEach, expect, test } from 'vitest'
import type { ExportStyle } from '../../shared/export/exportStyle'
import { root } from '../../testing/pageRoot'
import { loadExportAnonymised, loadWordStyle, saveExportAnonymised } from './exportPreferences'
import { useExportStyle } from './useExportStyle'

let style: ExportStyle
let patchStyle: (patch: Partial<ExportStyle>) => void

function Screen({ projectId }: { projectId: string }) {
  const [now, patch] = useExportStyle(projectId)
  style = now
  patchStyle = patch
  return null
}
/**
 * flushSync finishes the drawing before it returns, so style is up to date on the next line.
 */
const show = (projectId: string) => flushSync(() => root.render(<Screen projectId={projectId} />))

// Choices outlive a test in storage, and would otherwise become the next one's starting values.
beforeEach(() => localStorage.clear())

test('pseudonyms switched on in a dialog reach the screen behind it, and take its pictures off', () => {
  show('tides')
  flushSync(() => patchStyle({ includePictures: true, fontSize: 13 }))
  expect(style).toMatchObject({ anonymised: false, includePictures: true, fontSize: 13 })
  flushSync(() => saveExportAnonymised('tides', true))
  expect(style).toMatchObject({ anonymised: true, includePictures: false, fontSize: 13 })
  // Pictures may be chosen again while pseudonyms are on, and switching pseudonyms off then leaves
  // them chosen.
  flushSync(() => patchStyle({ includePictures: true }))
  flushSync(() => patchStyle({ anonymised: false }))
  expect(style).toMatchObject({ anonymised: false, includePictures: true })
  expect(localStorage.getItem('kw-export-anonymised-tides')).toBe('0')
})

test('choices are kept by study, and plain pages for all of them', () => {
  // Only '1' means on: 'true' gives false even with a fallback of true. The null row comes first,
  // while nothing is stored.
  const kept: [text: string | null, fallback: boolean, anonymised: boolean][] = [
    [null, true, true],
    ['1', false, true],
    ['true', true, false],
  ]
  for (const [text, fallback, anonymised] of kept) {
    if (text) localStorage.setItem('kw-export-anonymised-dunes', text)
    expect(loadExportAnonymised('dunes', fallback), String(text)).toBe(anonymised)
  }
  localStorage.setItem('kw-export-word-style', 'Plain')
  expect(loadWordStyle()).toBe('styled')
  show('dunes')
  flushSync(() => patchStyle({ wordStyle: 'plain' }))
  expect([style.wordStyle, loadWordStyle()]).toEqual(['plain', 'plain'])
})
