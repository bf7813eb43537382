import { type RefObject, useEffect, useState } from 'react'
import type { ProblemReply } from '../../bridge/replies'
import type { DocumentRequest, PaperSource } from '../../shared/paper/paper'
import { keepEqual } from '../../shared/plain/keepEqual'
import { api } from '../frame/api'
import { errorWords, friendlyError } from '../frame/errorWords'
import { usePart } from '../frame/SharedState'
import { useKeptEqual } from '../frame/useKeptEqual'
import { changeCount } from '../study/changeCount'
import type { PaperStyle } from './document/documentModel'
import { inTurn, NotWanted } from './layout/inTurn'
import { type DrawnDocument, drawSource } from './layout/layoutDocument'

export type PaperState =
  | { status: 'drawing' }
  | ({ status: 'problem' } & ProblemReply)
  | ({ status: 'ready'; label: string; drawnWith: PaperStyle } & DrawnDocument)

const DRAWING: PaperState = { status: 'drawing' }

/** Milliseconds in which a request may still change. */
const SETTLING = 180

/**
 * The pages of a document as they would be printed now. A change of the style or of the study keeps the old pages
 * until the new ones are there; a change of what is asked for takes them away at once, as they may show real names.
 */
export function usePaperDocument(
  projectId: string,
  /** None while nobody can see it. */
  request: DocumentRequest | undefined,
  style: PaperStyle,
  /** Of several documents, the one that is in view is laid out first. */
  place?: RefObject<Element | null>,
): PaperState {
  const asked = useKeptEqual({ projectId, request })
  const look = useKeptEqual(style)
  const changes = usePart(changeCount, (state) => state.changes)
  const [answer, setAnswer] = useState<{ asked: object; source: PaperSource | ProblemReply }>()
  const [drawn, setDrawn] = useState<{ asked: object; state: PaperState }>()

  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the study can be one of its pages.
  useEffect(() => {
    const { projectId, request } = asked
    if (!request) return
    let isLatest = true
    const take = (source: PaperSource | ProblemReply) => {
      if (!isLatest) return
      const now = { asked, source }
      // After a change of what the document doesn't show, nothing is laid out again.
      setAnswer((last) => (last?.asked === asked ? keepEqual(last, now) : now))
    }
    const timer = setTimeout(
      () =>
        api.paper
          .source(projectId, request)
          .then(take, (failure) => take({ problem: friendlyError(failure) })),
      SETTLING,
    )
    return () => {
      isLatest = false
      clearTimeout(timer)
    }
  }, [asked, changes])

  useEffect(() => {
    if (answer?.asked !== asked) return
    const { source } = answer
    let isWanted = true
    const show = (state: PaperState) => {
      if (isWanted) setDrawn({ asked, state })
    }
    if ('problem' in source) {
      show({ ...source, status: 'problem', problem: errorWords(source.problem) })
    } else {
      const turn = { isWanted: () => isWanted, isInView: () => isInView(place?.current) }
      inTurn(turn, (pause) => drawSource(source, look, pause)).then(
        (pages) => show({ status: 'ready', label: source.label, drawnWith: look, ...pages }),
        (failure) => {
          if (failure instanceof NotWanted) return
          show({ status: 'problem', problem: friendlyError(failure) })
        },
      )
    }
    return () => {
      isWanted = false
    }
  }, [answer, asked, look, place])

  return drawn?.asked === asked ? drawn.state : DRAWING
}

function isInView(element: Element | null | undefined): boolean {
  const box = element?.getBoundingClientRect()
  return box !== undefined && box.bottom > 0 && box.top < innerHeight
}
