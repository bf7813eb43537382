/*
 * Opens one interview and lays out its recording, the board, the working clusters and, in a side
 * panel, the reflections that belong to it. A single work object from useCaseWork is shared by the
 * board and the clusters, so both act on the same statements. showSource is handed into it and
 * fills the source state, which brings up the evidence view over a statement. The rest of the
 * state only says which parts are unfolded.
 */
import { useCallback, useRef, useState } from 'react'
import type { CaseStatement } from '../../../shared/ipa/caseStatements'
import { CaseEvidence } from '../../coding/CaseEvidence'
import type { SourceContextRequest } from '../../coding/sourceContext'
import { useFocusSoon } from '../../frame/useFocusSoon'
import { ReadState } from '../../study/ReadState'
import { useCodes } from '../../study/useStored'
import { PageWithDetails } from '../PageWithDetails'
import type { StudioDesk } from '../StudioDesk'
import { scrollToPart } from '../showTurn'
import { type OpenInterview, useInterview } from '../useInterview'
import { Board } from './board/Board'
import { disclosureOf } from './board/PetList'
import { CaseSound } from './CaseSound'
import styles from './CaseThemes.module.css'
import { WorkingClusters } from './clusters/WorkingClusters'
import { ReflectionsOn } from './Reflections'
import { useCaseWork } from './useCaseWork'

interface CaseThemesProps {
  desk: StudioDesk
  /** The interview. */
  caseId: string
}

/** Where the statements of one interview become personal themes. */
export function CaseThemes({ desk, caseId }: CaseThemesProps) {
  const { open, error, reload } = useInterview(desk.project, caseId)
  // An interview that is open is shown even if an error is set as well; ReadState gets its turn
  // only without one.
  if (open) return <OpenCase desk={desk} open={open} />
  return <ReadState of={[{ error, reload }]} waiting="Opening personal themes…" />
}

function OpenCase({ desk, open }: { desk: StudioDesk; open: OpenInterview }) {
  const { meta, words, annotations } = open
  const [source, setSource] = useState<SourceContextRequest>()
  const [hasPanel, setPanel] = useState(false)
  const [hasClusters, setClusters] = useState(false)
  const focusSoon = useFocusSoon()
  const top = useRef<HTMLDivElement>(null)
  const clusters = useRef<HTMLDivElement>(null)
  const codes = useCodes(desk.project.id).value
  const showSource = useCallback(
    (statement: CaseStatement, autoPlay = false) => {
      // The recording above would otherwise go on sounding under the evidence view, which can
      // start playing by itself when autoPlay is set.
      desk.player?.pause()
      setSource({
        ...{ transcriptId: meta.id, doc: words, audioId: meta.audio_file_id },
        ...{ statement, autoPlay },
      })
    },
    [desk, meta, words],
  )
  const work = useCaseWork(desk, open, showSource)

  function write() {
    const { segments } = words
    const next = segments.find(({ id }) => !work.statements.some((one) => one.segment_id === id))
    desk.writeStatementAt(meta.id, (next ?? segments[0])?.line_number ?? 1)
  }
  function openClusters() {
    setClusters(true)
    // The state set above is not drawn yet at this point. Waiting for a frame lets the clusters
    // unfold before the page scrolls to them.
    requestAnimationFrame(() => scrollToPart(clusters.current))
  }
  return (
    <>
      {open.src && <CaseSound desk={desk} open={open} src={open.src} />}
      <PageWithDetails
        isWide
        panel="Reflections"
        isOpen={hasPanel}
        onOpen={setPanel}
        details={
          <ReflectionsOn
            desk={desk}
            subject={work.participant}
            belongs={({ transcript_id }) => transcript_id === meta.id}
          />
        }
      >
        <div ref={top} className={styles.work}>
          <Board work={work} write={write} openClusters={openClusters} />
        </div>
        <div ref={clusters}>
          <WorkingClusters
            work={work}
            isOpen={hasClusters}
            onOpen={setClusters}
            onAdopted={(petId) => {
              setClusters(false)
              // The place to focus is given as a function because it is looked up later, once the
              // adopted theme can be on the board. Focus must not scroll by itself, or it would
              // compete with the scroll to the top of the board.
              focusSoon(() => disclosureOf(petId), { preventScroll: true })
              scrollToPart(top.current)
            }}
          />
        </div>
      </PageWithDetails>
      {source && (
        <CaseEvidence
          interviews={desk.project.transcripts}
          projectId={desk.project.id}
          source={source}
          annotations={annotations}
          codes={codes}
          close={() => setSource(undefined)}
          openTranscript={(id, line, annotationId) => desk.openTranscriptAt(id, line, annotationId)}
          changed={() => undefined}
        />
      )}
    </>
  )
}
