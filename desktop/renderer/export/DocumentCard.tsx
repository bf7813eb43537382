import { type ReactNode, useId } from 'react'
import type { OutputPathReply } from '../../bridge/replies'
import type { WordOptions } from '../../shared/export/exportStyle'
import text from '../frame/controls/text.module.css'
import { DocumentPreview } from '../paper/DocumentPreview'
import type { PaperPreviewProps } from '../paper/PaperPreview'
import { printDocument, saveDocumentPdf } from '../paper/sendDocument'
import styles from './DocumentCard.module.css'
import { documentKeys, documentRequest, type WantedDocument } from './documentRequest'
import { type ExportWay, ResultRow } from './ResultRow'
import type { ExportDesk } from './useExportDesk'
import { usePreviewPictures } from './usePreviewPictures'

interface DocumentCardProps extends Pick<PaperPreviewProps, 'kind' | 'spot'> {
  desk: ExportDesk
  title: string
  formats?: readonly string[]
  about: ReactNode
  wanted: WantedDocument
  /** Whose pictures it may have: all interviews, where nothing is said. */
  people?: readonly string[]
  word: (options: WordOptions) => Promise<OutputPathReply>
  others?: readonly ExportWay[]
  /** There is nothing to put in it yet. */
  isEmpty?: boolean
  /** It has a row to itself, with its choices beside its pages. */
  isWide?: boolean
  /** Choices for this document alone, or why there is none. */
  children?: ReactNode
}

/** A document as it will look, with the ways to take it out of the application. */
export function DocumentCard(props: DocumentCardProps) {
  const { desk, title, formats = ['DOCX', 'PDF'], about, wanted, isEmpty, children } = props
  const { project, style, paperStyle, picturesOf, runs } = desk
  const { people = project.transcripts.map(({ id }) => id) } = props
  const id = useId()
  const pictures = usePreviewPictures(desk, people)
  const keys = documentKeys(wanted)

  const request = async () => documentRequest(wanted, style, await picturesOf(people))
  const ways: ExportWay[] = [
    {
      ...{ label: 'Word', action: 'word', isMain: true },
      async write() {
        const { anonymised, fontFamily, fontSize, wordStyle } = style
        const pictures = await picturesOf(people)
        return saved(props.word({ anonymised, fontFamily, fontSize, wordStyle, pictures }))
      },
    },
    {
      ...{ label: 'PDF', action: 'pdf' },
      write: async (stage) =>
        saved(saveDocumentPdf(project.id, await request(), paperStyle, stage)),
    },
    {
      ...{ label: 'Print…', action: 'print' },
      async write(stage) {
        const result = await printDocument(project.id, await request(), paperStyle, stage)
        return result === 'printed' ? { note: 'Sent to the printer.' } : undefined
      },
    },
    ...(props.others ?? []),
  ]
  return (
    <article aria-labelledby={id} className={props.isWide ? styles.beside : styles.card}>
      <header className={styles.head}>
        <h3 id={id}>{title}</h3>
        <span className={text.small}>{formats.join(' · ')}</span>
      </header>
      <p className={styles.about}>{about}</p>
      {children}
      {!isEmpty && (
        <div className={styles.preview}>
          <DocumentPreview
            projectId={project.id}
            request={documentRequest(wanted, style, pictures)}
            style={paperStyle}
            kind={props.kind}
            describedBy={id}
            spot={props.spot}
          />
        </div>
      )}
      <ResultRow
        runs={runs}
        name={keys.word}
        formats={[keys.pdf]}
        ways={ways}
        describedBy={id}
        disabled={isEmpty}
      />
    </article>
  )
}

/** What an export comes to that writes a file. */
export const saved = async (reply: Promise<OutputPathReply>) => ({
  path: (await reply).output_path,
})
