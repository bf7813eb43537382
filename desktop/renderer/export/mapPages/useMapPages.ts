/*
 * Turns a choice of map and a set of wishes into pages. The target and the pseudonym switch form a
 * request, useMapContent reads it, cutRuns arranges what came back, useCardCut measures the cards,
 * and mapPages lays out the result. Until a source has been read there are no runs and no pages.
 * Sending lays out the same parts once more, for paper instead of the screen.
 */
import { useMemo, useState } from 'react'
import type { MapPaperSnapshot } from '../../map/MapGraph'
import { loadPaperSnapshot, paperSnapshotKey } from '../../map/paperSnapshots'
import { BLANK_CARDS, cutRuns } from '../../paper/cards/cutRuns'
import { useExportAnonymised } from '../exportPreferences'
import { mapPages } from './mapPages'
import { isSameMap, type MapPagesChoice, type MapPagesTarget } from './mapPagesTarget'
import { type PagesWanted, pagesWanted } from './pagesWanted'
import { useCardCut } from './useCardCut'
import { useMapContent } from './useMapContent'
import { useSendPages, type Way } from './useSendPages'

export interface MapPagesProps {
  projectId: string
  /** The map to begin with. */
  target: MapPagesTarget
  /** That map as it stands on the screen. */
  snapshot?: MapPaperSnapshot
  /** Of the nodes on the screen. */
  shape?: MapPaperSnapshot['shape']
  /** Maps to turn to. */
  choices?: readonly MapPagesChoice[]
}

/** The pages of a map as they are wanted now, and the ways to print them. */
export function useMapPages(props: MapPagesProps) {
  const { projectId, choices = [] } = props
  const [target, setTarget] = useState(props.target)
  const [wanted, setWanted] = useState(() => pagesWanted(props.shape))
  const [anonymised, setAnonymised] = useExportAnonymised(projectId)
  const request = { kind: 'map', ...target, anonymised } as const
  const content = useMapContent(projectId, request)
  const source = content && 'items' in content ? content : undefined
  // The snapshot handed in belongs to the first map alone. After a turn to another map, or when
  // none was handed in, the one kept under the key below is loaded.
  const live = isSameMap(target, props.target) ? props.snapshot : undefined
  const kept = paperSnapshotKey(projectId, target.map, target.transcriptId)
  const snapshot = useMemo(() => live ?? loadPaperSnapshot(kept), [live, kept])

  const { loose, themes, blanks, backs, withSource } = wanted
  // useCardCut measures again whenever this array is a new one, so the single wishes are listed:
  // changing only the shape or arranged keeps the same runs.
  const runs = useMemo(() => {
    const kinds = { loose, themes, blanks: blanks ? BLANK_CARDS : 0 }
    return source ? cutRuns(source, { ...kinds, backs, withSource }) : []
  }, [source, loose, themes, blanks, backs, withSource])
  const cut = useCardCut(source, runs, wanted.shape)
  const arranged = wanted.arranged ? snapshot : undefined
  const pagesOn = (where: 'screen' | 'paper') =>
    source && mapPages({ source, runs, cut, hasBacks: backs, snapshot: arranged }, where)

  const sending = useSendPages(projectId)
  return {
    ...{ choices, target, content, source, snapshot, wanted, anonymised, cut, sending },
    hasCards: runs.length > 0,
    pages: pagesOn('screen'),
    change: (patch: Partial<PagesWanted>) => setWanted((now) => ({ ...now, ...patch })),
    // The saved path belongs to the map being left, so it goes with it.
    turnTo(next: MapPagesTarget) {
      setTarget(next)
      sending.forgetSaved()
    },
    choosePseudonyms(isOn: boolean) {
      setAnonymised(isOn)
      sending.forgetSaved()
    },
    // Does nothing before a source is there. The promise can be left alone because sending turns
    // failures into an outcome.
    send(way: Way) {
      const pages = pagesOn('paper')
      if (source && pages) void sending.send(way, request, pages, source.label)
    },
  }
}

export type MapPages = ReturnType<typeof useMapPages>
