import { type ReactNode, useCallback, useInsertionEffect, useMemo, useState } from 'react'
import { useSourceDialog } from '../../coding/useSourceDialog'
import { useKeptEqual } from '../../frame/useKeptEqual'
import type { StudioDesk } from '../StudioDesk'
import { movedIntoTheme } from '../themes/linking/statementDrag'
import { useStatementMoves } from '../themes/linking/useStatementMoves'
import { itemsOnMap, looseStatements, type MapContent, type MapItems } from './MapContent'
import type { PanelParts } from './PanelParts'
import { ThemeMap, useMap } from './ThemeMap'
import { useStillContent } from './useStillContent'
import { useVoices } from './useVoices'

/** All that a map of themes and the panel beside it are drawn from. */
export interface ThemeMapParts extends PanelParts {
  items: MapItems
  /** Statements that show although their theme is folded, or they have none. */
  unfolded: readonly { caseId: string; key: string }[]
  /** The words behind a statement, while they are shown. */
  source: ReactNode
}

/** Opens the map of an interview's themes, or without one that of the whole study. */
export function useThemeMap(desk: StudioDesk, latest: MapContent, caseId?: string): ThemeMapParts {
  const moves = useStatementMoves(desk, movedIntoTheme)
  const [map] = useState(() => new ThemeMap(desk, moves, caseId))
  // Before any other effect, so that all of them find the latest.
  useInsertionEffect(() => {
    map.moves = moves
  })
  const content = useStillContent(map, latest)
  const items = useMemo(() => itemsOnMap(content, map.ids), [content, map])
  const voices = useVoices(desk)
  const { showSource, source } = useSource(desk, voices.stop)
  const ticked = useMap(map, (state) => state.ticked)
  const selected = useMap(map, (state) => state.selected)
  const unfolded = useKeptEqual(
    useMemo(() => {
      const loose = content.cases.flatMap((of) =>
        ticked[of.id]?.length
          ? looseStatements(of)
              .filter(({ key }) => ticked[of.id]?.includes(key))
              .map(({ key }) => ({ caseId: of.id, key }))
          : [],
      )
      const item = items.get(selected)
      if (item?.kind !== 'statement') return loose
      const { key } = item.statement
      return [...loose.filter((one) => one.key !== key), { caseId: item.of.id, key }]
    }, [content, items, ticked, selected]),
  )
  return { map, moves, content, items, voices, showSource, unfolded, source }
}

function useSource(desk: StudioDesk, silence: () => void) {
  const openTranscript = useCallback(
    (id: string, line: number, annotationId?: string) =>
      desk.openTranscriptAt(id, line, annotationId),
    [desk],
  )
  const { show, dialog } = useSourceDialog(desk.project, openTranscript, nothing)
  const showSource: PanelParts['showSource'] = useCallback(
    (of, statement, autoPlay) => {
      silence()
      show({ transcriptId: of.id, find: () => statement, autoPlay }).catch(desk.fail)
    },
    [desk, show, silence],
  )
  return { showSource, source: dialog }
}

/** The map follows what is stored by itself. */
const nothing = () => undefined
