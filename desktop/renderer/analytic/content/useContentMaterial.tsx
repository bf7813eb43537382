/*
 * Gathers the draft, the passages and the codes of a project into one object, together with
 * functions that draw a unit or say where it stands. The draft comes from the road's controller,
 * the rest from what is stored for the project.
 */
import { type ReactNode, useCallback } from 'react'
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import { contentUnitPlacement } from '../../../shared/analytic/contentUnits'
import type { Annotation } from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import { usePassages } from '../../coding/usePassages'
import { useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import { useAnnotations, useCodes } from '../../study/useStored'
import type { AnalyticHost } from '../AnalyticHost'

type DrawUnit = (unitId: string, action?: ReactNode) => ReactNode

export interface ContentMaterial {
  state: AnalyticState
  extracts: readonly Annotation[]
  codes: readonly Code[]
  codeName: (codeId: string) => string
  /** Which categories a unit stands in, and why. */
  placement: (unitId: string) => string
  /** A unit with all that was said, without its placement. */
  plainQuote: DrawUnit
  /**
   * Drawn with its placement, like row.
   */
  quote: DrawUnit
  row: DrawUnit
}

/**
 * One shared array, so that codes keeps its identity while nothing has been read. A new one at
 * each render would also renew codeName.
 */
const NONE: never[] = []

/** What the views of content analysis work with, read before they are shown. */
export function useContentMaterial({
  project,
  road,
  openSource,
}: Pick<AnalyticHost, 'project' | 'road' | 'openSource'>): ContentMaterial {
  const state = useDraft(road.controller, (draft) => draft)
  // Nothing read yet looks the same as no passages at all from here on.
  const extracts = useAnnotations(project.id).value ?? NONE
  const codes = useCodes(project.id).value ?? NONE
  const passages = usePassages(project, openSource)
  const codeName = useCallback(
    (id: string) => recordIn(codes, id)?.name ?? 'a code since removed',
    [codes],
  )
  // Made anew at each render, so it speaks of the draft and codes of that render.
  const placement = (id: string) =>
    contentUnitPlacement(state, state.units[id], recordIn(extracts, id)?.code_ids ?? [], codeName)
  return {
    state,
    extracts,
    codes,
    codeName,
    placement,
    plainQuote: passages.quote,
    quote: (id, action) => passages.quote(id, action, placement(id)),
    row: (id, action) => passages.row(id, action, placement(id)),
  }
}
