/*
 * Loads the study named in the address and, once it is there, lays out the settings, the document
 * cards and the data files. One desk is made from the project and passed to them all, so a setting
 * changed at the top reaches each card below. The method of the study decides which document cards
 * appear. Failures of single exports are shown elsewhere; the only error kept here is that of
 * opening the exports folder.
 */
import { useState } from 'react'
import { useParams, useSearchParams } from 'react-router'
import { documentsOf } from '../../shared/export/studyExports'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { PageHeader } from '../frame/controls/PageHeader'
import { Section } from '../frame/controls/Section'
import section from '../frame/controls/Section.module.css'
import text from '../frame/controls/text.module.css'
import { friendlyError } from '../frame/errorWords'
import { Page } from '../frame/Page'
import { ReadState } from '../study/ReadState'
import { useProject } from '../study/useStored'
import { DataFiles } from './DataFiles'
import { DocumentSettings } from './DocumentSettings'
import styles from './ExportCentre.module.css'
import { MapPagesCard } from './MapPagesCard'
import { DOCUMENT_CARDS } from './studyCards'
import { UnlistedNames } from './UnlistedNames'
import { useExportDesk } from './useExportDesk'

/** Every document and file that can leave the application, on one screen. Another study starts it afresh. */
export function ExportCentre() {
  // The parameter is typed as possibly missing, hence the empty default. It is also the `key`
  // below: a new id makes React discard the state of the old Centre.
  const { projectId = '' } = useParams()
  const study = useProject(projectId)
  return (
    <Page wide>
      {study.value ? (
        <Centre key={projectId} project={study.value} />
      ) : (
        <ReadState of={[study]} waiting="Loading…" />
      )}
    </Page>
  )
}

/**
 * Apart from ExportCentre because `useExportDesk` needs a loaded project, and a hook cannot be
 * called on condition. Here the project is there from the first render.
 */
function Centre({ project }: { project: ProjectDetail }) {
  const [query] = useSearchParams()
  // An address ending in `?case=ruth` hands 'ruth' to the desk; without it `get` gives null.
  const desk = useExportDesk(project, query.get('case'))
  const [error, setError] = useState<string>()

  async function showFolder() {
    // Cleared first, so that a second try that works does not leave the sentence of the first one
    // standing.
    setError(undefined)
    // Caught here because the button ignores the promise it gets back; a rejection would otherwise
    // go unhandled and unseen.
    await api.app.revealExports(project.id).catch((failure) => setError(friendlyError(failure)))
  }
  return (
    <>
      <PageHeader
        title="Exports"
        subtitle="Exports are written to this project's exports folder on this Mac and never uploaded."
        actions={
          <button type="button" className={buttons.button} onClick={showFolder}>
            Show exports folder
          </button>
        }
      />
      <div className={section.sections}>
        <DocumentSettings desk={desk} />
        {desk.style.anonymised && <UnlistedNames projectId={project.id} />}
        <Failure error={error} />
        <Section
          title="Documents"
          hint="For reading, sharing and writing up, as Word to edit, as a PDF to share, or printed straight away. Each opens with a title page saying what it is and which names it carries; plain pages, with its title and one line."
        >
          <div className={styles.cards}>
            {documentsOf(project.method_type).map((kind) => {
              // The capital is needed: JSX takes a lower-case name for an HTML tag. The component
              // comes from a fixed table, so its type is the same at each render and the card
              // keeps its state.
              const Card = DOCUMENT_CARDS[kind]
              return <Card key={kind} desk={desk} />
            })}
            <MapPagesCard desk={desk} />
          </div>
        </Section>
        <DataFiles desk={desk} />
        <p className={text.small}>
          A full project backup (folder plus what is needed to restore it) is on the project
          dashboard. Exports contain pseudonyms only where you applied them: never the pseudonym map
          itself.
        </p>
      </div>
    </>
  )
}
