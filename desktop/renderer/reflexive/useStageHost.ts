/*
 * Joins the place, the theme and code in hand, the reading frame and the audio into the one host
 * object that the stages work through. Moves between stages pass through go, which lets go of the
 * code, readies the findings if they are next, and then changes the place. The hooks run in a
 * fixed order because each needs the one before: the road feeds the place, and the place feeds
 * what is in hand.
 */
import { useCallback, useEffect, useInsertionEffect, useState } from 'react'
import type { ReflexiveState } from '../../shared/reflexive/reflexiveState'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import type { ReaderJump } from '../coding/reader/ReaderHost'
import { type OpenSource, useOpenSource } from '../coding/useOpenSource'
import { useKept } from '../frame/useKept'
import type { OpeningHint } from '../studio/studioRequest'
import { useStudioRoad } from '../studio/useWorkspace'
import type { WorkspaceController } from '../studio/WorkspaceController'
import { useAnnotations } from '../study/useStored'
import { usePassageAudio } from './passages/usePassageAudio'
import type { StageHost } from './StageHost'
import { isReading, isStage, type Stage } from './stages'
import { useReadingFrame } from './useReadingFrame'
import { useReflexivePlace } from './useReflexivePlace'
import { useThemeInHand } from './useThemeInHand'

/** Where the researcher is, what is in hand there, and how to get to anything else. */
export function useStageHost(
  project: ProjectDetail,
  initial: OpeningHint | undefined,
  controller: WorkspaceController<ReflexiveState>,
) {
  const road = useStudioRoad(project.id, controller, { offersRedo: true })
  const annotations = useAnnotations(project.id).value ?? []
  const place = useReflexivePlace(project, initial, road, annotations)
  const { stage, caseId } = place
  const inHand = useThemeInHand(road, place)
  const frame = useReadingFrame(stage)
  const [bar, setBar] = useState<HTMLElement | null>(null)
  const [isMap, showMap] = useKept(
    `kw-rta-map-view-${project.id}`,
    (kept) => kept === 'map',
    (isMap) => (isMap ? 'map' : 'list'),
  )

  // The code in hand is dropped on each move, so whoever wants one there must select it after
  // calling this.
  function go(next: Stage, patch: { caseId?: string; jump?: ReaderJump } = {}) {
    inHand.selectCode('')
    if (next === 'findings') inHand.beginWriting()
    place.go(next, patch)
    void road.retry()
  }
  // Entering may greet a first reading. If the lens is the present stage, only the interview
  // changes and the code in hand stays; otherwise it is a full move.
  function readInterview(caseId: string) {
    const lens = place.enter(caseId)
    if (lens === stage) place.change({ caseId, jump: undefined })
    else go(lens, { caseId, jump: undefined })
  }

  // The desk outlives renders while go is made anew in each, so it is handed over on every commit,
  // before layout effects and ordinary effects could call it.
  useInsertionEffect(() => {
    inHand.desk.go = (next) => go(next)
  })

  const source = useOpenSource(project, road, (transcriptId, line, annotationId) => {
    frame.closeCollection()
    go('code', { caseId: transcriptId, jump: { transcriptId, line, annotationId } })
  })
  const audio = usePassageAudio(project, source.openSource, road.fail)
  // Among themes, passages are heard only on the map, so going from map to list stops the sound
  // too.
  const isHeard = stage === 'review' || stage === 'findings' || (stage === 'themes' && isMap)
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever one turns to another view.
  useEffect(() => {
    if (!isHeard) audio.stop()
  }, [stage, isMap])
  const openSource: OpenSource = useCallback(
    (extract, options) => {
      audio.stop()
      return source.openSource(extract, options)
    },
    [audio.stop, source.openSource],
  )

  const host: StageHost = {
    ...{ project, road, stage, isMap, showMap, bar, openSource, ...inHand },
    go: (next) => go(next),
    goOn({ stage, caseId, themeId }) {
      const isThere = project.transcripts.some(({ id }) => id === caseId)
      // The theme is selected before the move, since turning to the findings keeps the theme in
      // hand if it is included there. An unknown theme or interview leaves the present one.
      if (controller.get().themes.some(({ id }) => id === themeId)) inHand.selectTheme(themeId)
      if (!isStage(stage)) return
      if (isReading(stage)) readInterview(isThere ? caseId : place.caseId)
      else go(stage, isThere ? { caseId } : {})
    },
    reading: {
      ...frame,
      caseId,
      readInterview,
      notebook: { scope: place.scope, setScope: (scope) => place.change({ scope }) },
      jump: place.jump,
      setJump: useCallback((jump) => place.change({ jump }), [place.change]),
      openCollection(codeId) {
        // Moving first matters: go clears the code, so selecting before it would open the
        // collection with none.
        if (stage !== 'code') go('code')
        inHand.selectCode(codeId)
        frame.openCollection()
      },
    },
  }
  return { host, audio, sourceDialog: source.dialog, setBar }
}
