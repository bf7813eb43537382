import { createElement, Fragment } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { vi } from 'vitest'
import { paperDocument } from '../renderer/paper/document/paperDocument'
import { FlowView } from '../renderer/paper/sheets/FlowView'
import { TitlePage } from '../renderer/paper/sheets/TitlePage'
import type { ExportStyle } from '../shared/export/exportStyle'
import type { PaperSource } from '../shared/paper/paper'
import { wordText } from './filesIn'

/** The lines on the pages of a document, as `wordLines` has those of its file for word processors. */
export function pageLines(source: PaperSource, style: ExportStyle): string[] {
  // Asked which faces are installed, which changes no word.
  vi.stubGlobal('document', { createElement: () => ({ getContext: () => null }) })
  const { titlePage, description, blocks } = paperDocument(source, style)
  const title = titlePage && createElement(TitlePage, { description, scale: 1 })
  const flow = createElement(FlowView, { blocks })
  const html = renderToStaticMarkup(createElement(Fragment, null, title, flow))
  const ends = /<\/(?:p|h\d|dt|dd|th)>/g
  return wordLines(
    html
      .replace(ends, '</w:p>')
      .replace(/&#x27;/g, "'")
      .replace(/\u200b/g, ''),
  )
}

/** Without blanks at their ends, and without empty ones. */
export const wordLines = (documentXml = ''): string[] =>
  wordText(documentXml.replace(/<w:tab\/>/g, ''))
    .split('\n')
    .flatMap((line) => line.trim() || [])
