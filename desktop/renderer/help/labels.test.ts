import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { createElement, Fragment } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { escapeRegExp } from '../../shared/plain/escapeRegExp'
import { SECTIONS } from './sections'

const desktop = join(import.meta.dirname, '../..')

/** What the screens are written in, but for the help itself. */
const screens = ['renderer', 'shared']
  .flatMap((folder) =>
    readdirSync(join(desktop, folder), { recursive: true, encoding: 'utf8' })
      .filter((path) => /(?<!\.test|\.e2e)\.tsx?$/.test(path) && !path.startsWith('help'))
      .map((path) => readFileSync(join(desktop, folder, path), 'utf8')),
  )
  .join('\n')
  .replace(/\s+/g, ' ')

const labels = SECTIONS.flatMap(({ body }) => {
  const html = renderToStaticMarkup(createElement(Fragment, null, body))
  return [...html.matchAll(/<b>(.+?)<\/b>/g)].map(([, label = '']) => label.replace('&amp;', '&'))
})

/** As a text of its own: between tags, quotes or what is put into it. */
const isOnAScreen = (label: string) =>
  new RegExp(`['"\`>}] ?${escapeRegExp(label)} ?['"\`<{$:]`).test(screens)

test('every label that the help names is written so on a screen', () => {
  expect(labels.length).toBeGreaterThan(100)
  expect([...new Set(labels)].filter((label) => !isOnAScreen(label))).toEqual([])
})
