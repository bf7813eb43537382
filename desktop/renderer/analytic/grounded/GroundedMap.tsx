/*
 * Draws the unarchived categories, their codes and their relations on a canvas, and turns what is
 * done there into edits of the draft. Two slices of the draft are joined into one `theory`, which
 * feeds the graph, the details pane and the counts alike, so the three agree. What is picked lives
 * in two places: the category id belongs to the parent, while a code or a relation is held here in
 * `chosen` and takes precedence as long as it is set.
 */
import { useMemo, useState } from 'react'
import { type AnalyticState, ARRANGE_MAP_LABEL } from '../../../shared/analytic/analyticState'
import type { Code } from '../../../shared/coding/codes'
import { countOf } from '../../../shared/plain/countOf'
import buttons from '../../frame/controls/buttons.module.css'
import { askAndStore } from '../../frame/dialogs/textPrompt'
import { ConnectionCanvas } from '../../map/ConnectionCanvas'
import { codeIdOf, codeNodeId } from '../../map/codeNodes'
import { layoutStore } from '../../map/layoutStore'
import type { MapNode } from '../../map/MapGraph'
import { type StudioRoad, useBusy, useDraft } from '../../studio/useWorkspace'
import { categoryChanges } from './categoryChanges'
import { type Chosen, GroundedDetails, type Ways } from './GroundedDetails'
import { directionsOf, groundedGraph } from './groundedGraph'
import { nameRelation } from './nameRelation'

interface GroundedMapProps extends Ways {
  road: StudioRoad<AnalyticState>
  codes: readonly Code[]
  /** A category id, or empty. */
  selected: string
  select: (categoryId: string) => void
}

/** The theory taking shape: categories with their codes, and how they relate. */
export function GroundedMap(props: GroundedMapProps) {
  const { road, codes, selected, select } = props
  const { controller, projectId, act } = road
  const isBusy = useBusy(controller)
  const stored = useDraft(controller, (draft) => draft.categories)
  const relations = useDraft(controller, (draft) => draft.relations)
  // Archived categories are dropped before the directions are worked out, so `directionsOf` is
  // given just the ones on show. The result is memoised because the graph below depends on its
  // identity: a fresh object on each render would rebuild the graph each time.
  const theory = useMemo(() => {
    const categories = stored.filter(({ archived }) => !archived)
    return { categories, directions: directionsOf(relations, categories), codes }
  }, [stored, relations, codes])
  const graph = useMemo(() => groundedGraph(theory), [theory])
  const changes = categoryChanges(road)
  const positions = useMemo(() => layoutStore(controller, ARRANGE_MAP_LABEL), [controller])
  const [chosen, choose] = useState<Chosen>()

  // A code is kept in local state and leaves the parent's category as it was. A category clears
  // that state as well as being selected, since `selectedNode` would otherwise go on pointing at
  // the code.
  function open(node: MapNode) {
    const codeId = codeIdOf(node)
    choose(codeId === undefined ? undefined : { codeId })
    if (codeId === undefined) select(node.id)
  }

  const create = () =>
    askAndStore('Name a category', '', async (typed) => {
      const name = typed.trim()
      // A name of spaces alone ends here with nothing stored.
      if (!name) return
      const id = crypto.randomUUID()
      const isCreated = await changes.create({ id, name, definition: '', codeIds: [] })
      // A refusal is thrown with the road's last reason, so that `askAndStore` sees a failed
      // promise and not a finished one. The category is selected only after it has been stored.
      if (!isCreated) throw new Error(road.lastReason())
      select(id)
    })

  const selectedNode = () => {
    // With nothing chosen here the parent's category is marked. A chosen code marks its own node,
    // and a chosen relation marks no node, as it lies between two.
    if (!chosen) return selected
    return 'codeId' in chosen ? codeNodeId(chosen.codeId) : ''
  }
  return (
    <ConnectionCanvas
      graph={graph}
      storageKey={`kw-grounded-canvas-${projectId}`}
      positionStore={positions}
      staysTidy
      focusIds={NOTHING}
      focusKey="study"
      selected={selectedNode()}
      select={open}
      label="Category map"
      title="Developing categories"
      colourMode="category"
      kindLabels={KINDS}
      caption="Categories with their codes, and the relationships you have named between them."
      canvasContext={`${countOf(theory.categories.length, 'category', 'categories')} · ${countOf(theory.directions.length, 'relationship')}`}
      toolbar={
        <button type="button" className={buttons.button} onClick={create}>
          New category
        </button>
      }
      detail={<GroundedDetails {...props} {...{ theory, chosen, choose }} />}
      elasticLinking
      canLinkNodes={(source, target) => target.kind === 'theme' && source.id !== target.id}
      linkNodes={(source, { id }) => {
        // Only a code is linked this way. A category as the source gives false and leaves the
        // draft alone; two categories are related through `nameLink` below.
        const codeId = codeIdOf(source)
        return codeId !== undefined && changes.link(id, [codeId])
      }}
      isBusy={isBusy}
      linkLabels
      nameLink={async (source, target, current) => {
        if (source.kind !== 'theme' || target.kind !== 'theme') return undefined
        const name = await nameRelation(road, theory, source, target, current)
        // Without a name the present choice stays, so giving up the question doesn't change the
        // details pane.
        if (name) choose({ fromId: source.id, toId: target.id })
        return name
      }}
      selectLink={(source, target) => choose({ fromId: source.id, toId: target.id })}
      unlinkNodes={({ id: fromId }, { id: toId }) => {
        choose(undefined)
        // Direction counts: removing Leaving to Staying leaves Staying to Leaving in place. One
        // direction can hold several relations, so all their ids are gathered and go in a single
        // change. If no direction matches, the set is empty and the filter keeps every relation.
        const goes = theory.directions.find((way) => way.fromId === fromId && way.toId === toId)
        const ids = new Set(goes?.relations.map(({ id }) => id))
        void act('Remove category relationship', (state) => ({
          ...state,
          relations: state.relations.filter(({ id }) => !ids.has(id)),
        }))
      }}
    />
  )
}

/**
 * Kept outside the component so that the canvas is given the same array on each render.
 */
const NOTHING: readonly never[] = []
const KINDS = { theme: 'Category' }
