import { useMemo } from 'react'
import { inUse } from '../../../shared/coding/codeCategories'
import { ARRANGE_TREE_LABEL } from '../../../shared/framework/frameworkState'
import { countOf } from '../../../shared/plain/countOf'
import { ConnectionCanvas } from '../../map/ConnectionCanvas'
import { codeIdOf, codeNodeId } from '../../map/codeNodes'
import { layoutStore } from '../../map/layoutStore'
import type { MapNode } from '../../map/MapGraph'
import { useBusy, useDraft, useOutline } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import { useCodes } from '../../study/useStored'
import { frameworkCategoryChanges, placeCategory } from '../categoryChanges'
import type { FrameworkHost } from '../FrameworkHost'
import { namesInUse } from '../namesInUse'
import { frameworkGraph } from './frameworkGraph'
import { TreeDetails } from './TreeDetails'

interface FrameworkTreeProps {
  host: FrameworkHost
  /** Id of the code that is read beside the tree; empty for the category in hand. */
  codeId: string
  onCode: (codeId: string) => void
  /** Shows the category's column. */
  onChart: (categoryId: string) => void
}

/** The framework as a tree that is built by dragging: codes onto categories, categories onto each other. */
export function FrameworkTree(props: FrameworkTreeProps) {
  const { host, codeId, onCode } = props
  const { road, selected, select } = host
  const { controller, projectId } = road
  const isBusy = useBusy(controller)
  const categories = useOutline(controller, namesInUse)
  const codes = useCodes(projectId).value ?? NONE
  const graph = useMemo(() => frameworkGraph(categories, codes), [categories, codes])
  const positions = useMemo(() => layoutStore(controller, ARRANGE_TREE_LABEL), [controller])
  const isCurrent = useDraft(controller, (draft) =>
    inUse(draft.categories).some(({ id }) => id === selected),
  )
  const node = codeId ? codeNodeId(codeId) : isCurrent ? selected : ''

  function choose(node: MapNode) {
    const code = codeIdOf(node)
    onCode(code ?? '')
    if (code === undefined) select(node.id)
  }
  async function link(source: MapNode, target: MapNode) {
    const code = codeIdOf(source)
    const isLinked =
      code === undefined
        ? await placeCategory(road, source.id, target.id)
        : await frameworkCategoryChanges(road).link(target.id, [code])
    if (!isLinked) return
    onCode('')
    select(code === undefined ? source.id : target.id)
  }

  return (
    <ConnectionCanvas
      graph={graph}
      storageKey={`kw-framework-tree-${projectId}`}
      positionStore={positions}
      focusIds={NONE}
      focusKey={node || 'framework'}
      frameFocus="reveal"
      revealed={node || undefined}
      selected={node}
      select={choose}
      label="Framework tree"
      title="The framework"
      kindLabels={KINDS}
      colourMode="category"
      caption="Drag a code onto a category to link it. Drag a category onto another to place it within."
      canvasContext={`${countOf(categories.length, 'category', 'categories')} · ${countOf(codes.length, 'code')}`}
      detail={<TreeDetails {...props} />}
      detailKey={node}
      elasticLinking
      canLinkNodes={(source, target) => {
        if (target.kind !== 'theme' || source.id === target.id) return false
        const code = codeIdOf(source)
        return code === undefined || !recordIn(categories, target.id)?.codeIds.includes(code)
      }}
      linkNodes={link}
      isBusy={isBusy}
    />
  )
}

const NONE: readonly never[] = []
const KINDS = { theme: 'Category' }
