/*
 * Gives the build stage its toolbar and its body, which is either the cards or the tree. The
 * toggle sets a view that is kept per project, and both views reach the chart through the same
 * function. The tree is drawn once the codes are read, with a waiting notice until then.
 */
import { useState } from 'react'
import { inUse } from '../../../shared/coding/codeCategories'
import { usePassages } from '../../coding/usePassages'
import { Toggles } from '../../frame/controls/Toggles'
import { useKept } from '../../frame/useKept'
import { ReadState } from '../../study/ReadState'
import { recordIn } from '../../study/recordIn'
import { useCodes } from '../../study/useStored'
import type { FrameworkHost, StageView } from '../FrameworkHost'
import { FrameworkBuilder } from './FrameworkBuilder'
import { FrameworkTree } from './FrameworkTree'

const VIEWS = { tree: 'Tree', cards: 'Cards' }
type View = keyof typeof VIEWS

/** Where the framework is built from codes. */
export function useBuildStage(host: FrameworkHost): StageView {
  const { project, road, openSource, go, chart } = host
  const { row: passage } = usePassages(project, openSource)
  // Whatever was kept counts as 'cards' unless it is exactly 'tree', so a value that is no view
  // cannot get through.
  const [view, setView] = useKept<View>(`kw-framework-build-${project.id}`, (kept) =>
    kept === 'tree' ? 'tree' : 'cards',
  )
  // Held here and not in the tree, so the code stays chosen while the cards are shown.
  const [codeId, setCodeId] = useState('')
  const codes = useCodes(project.id)

  function showColumn(categoryId: string) {
    go('chart')
    // An archived category has no column.
    if (recordIn(inUse(road.controller.get().categories), categoryId)) chart.showColumn(categoryId)
    else chart.change({ view: 'matrix' })
  }
  return {
    tools: <Toggles label="Framework view" names={VIEWS} value={view} onChoose={setView} />,
    view:
      view === 'cards' ? (
        <FrameworkBuilder {...{ host, passage }} onChart={showColumn} />
      ) : codes.value ? (
        <FrameworkTree {...{ host, codeId }} onCode={setCodeId} onChart={showColumn} />
      ) : (
        <ReadState of={[codes]} waiting="Opening framework analysis…" />
      ),
  }
}
