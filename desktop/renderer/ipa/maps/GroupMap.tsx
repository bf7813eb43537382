/*
 * Draws the connection map across the interviews of a study. GroupMap shows the content as soon as
 * there is some, even while interviews still lack their words; OpenMap passes it through
 * useThemeMap, and useGroupGraph turns the result and the view state into a graph. The open branch
 * then decides which nodes are in focus and what the caption says. The level buttons change that
 * state through changeContent, and the graph is built again from it.
 */
import { useMemo } from 'react'
import { participantColours } from '../../../shared/coding/participantColours'
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import { Failure } from '../../frame/controls/Failure'
import { Waiting } from '../../frame/controls/Waiting'
import { connectedTrace } from '../../map/connectedTrace'
import type { MapGraph, MapNode } from '../../map/MapGraph'
import type { StudioDesk } from '../StudioDesk'
import { openBranch } from './branches'
import { GroupDetails } from './GroupDetails'
import { caseNodeId, getNodeId, groupGraph, statementNodeId } from './groupGraph'
import { LevelButtons } from './LevelButtons'
import type { MapContent, MapItem } from './MapContent'
import { UNASSIGNED } from './nodes'
import { Person } from './Person'
import { revealedStatementFocus } from './revealedStatementFocus'
import { MOST_UNFOLDED, ThemeCanvas, tooManyToUnfold } from './ThemeCanvas'
import { type ThemeMap, useMap } from './ThemeMap'
import { useGroupContent } from './useGroupContent'
import { type ThemeMapParts, useThemeMap } from './useThemeMap'

/** The group themes of a study with all that they bring together, on a map. */
export function GroupMap({ desk }: { desk: StudioDesk }) {
  const { content, error } = useGroupContent(desk.project)
  if (!content) return <Waiting>Opening the map…</Waiting>
  return (
    <>
      <Failure error={error} />
      <OpenMap
        desk={desk}
        latest={content}
        isReading={!error && content.cases.some(({ words }) => !words)}
      />
    </>
  )
}

interface OpenMapProps {
  desk: StudioDesk
  latest: MapContent
  /** Statements of some interviews are still to come. */
  isReading: boolean
}

function OpenMap({ desk, latest, isReading }: OpenMapProps) {
  const { project } = desk
  const parts = useThemeMap(desk, latest)
  const { map, content, items } = parts
  const { showsAll, branch, selected, revealed } = useMap(map, (state) => state)
  const graph = useGroupGraph(parts, project.transcripts)
  const open = items.get(branch)
  const count = content.cases.reduce((sum, { statements }) => sum + statements.length, 0)
  // The limit holds for the overview only; with a branch open, the total does not matter. This is
  // the counterpart of the allStatements condition in useGroupGraph, and the two must change
  // together or the caption would contradict the map.
  const isTooMuch = showsAll && !branch && count > MOST_UNFOLDED
  // A revealed statement goes before the open branch, as it does for focusKey.
  const focusIds = revealed
    ? revealedStatementFocus(graph, revealed)
    : branchIds(graph, branch, open, showsAll)

  // Only nodes of participants get a person; for the others the answer is null.
  function tokenOf({ id }: MapNode) {
    const item = items.get(id)
    if (item?.kind !== 'case') return null
    return <Person desk={desk} of={item.of} isStill />
  }
  return (
    <ThemeCanvas
      {...parts}
      graph={graph}
      label="Group connection map"
      title="Across cases"
      viewKey={`group:${project.id}`}
      storageKey={`kw-group-map-v5:${project.id}:${showsAll}`}
      staysTidy
      nodeToken={tokenOf}
      focusIds={focusIds}
      focusKey={revealed || branch}
      isIncomplete={isReading}
      caption={isTooMuch ? tooManyToUnfold(count) : captionOf(open, showsAll)}
      toolbar={
        <LevelButtons
          map={map}
          hints={{
            themes: 'Show group themes, personal themes and their participants',
            all: 'Show experiential statements for the selected theme, or every theme in the overview',
          }}
          value={showsAll || open?.kind === 'pet' ? 'all' : 'themes'}
          choose={(level) => changeContent(map, content, open, level === 'all')}
          isInside={selected !== ''}
        />
      }
      detail={<GroupDetails {...parts} />}
    />
  )
}

function useGroupGraph(
  { map, content, unfolded }: ThemeMapParts,
  interviews: readonly TranscriptMeta[],
): MapGraph {
  const showsAll = useMap(map, (state) => state.showsAll)
  const branch = useMap(map, (state) => state.branch)
  const collapsed = useMap(map, (state) => state.collapsed)
  const opened = useMap(map, (state) => state.opened)
  return useMemo(() => {
    const { cases, pets, gets } = content
    // Turns the lists of the cases round, from personal theme id to interview id. Were one theme
    // listed in two cases, the later case would count.
    const owners = new Map(cases.flatMap((of) => of.pets.map((pet) => [pet.id, of.id])))
    // Each statement takes its interview's id along, because its key alone does not make up a node
    // id: statementNodeId needs both.
    const statements = cases.flatMap((of) => of.statements.map((one) => ({ ...one, tid: of.id })))
    return groupGraph({
      participants: cases.map(({ id, participant }) => ({ id, label: participant })),
      // One whose interview is gone still names it.
      pets: pets.map((pet) => ({
        ...pet,
        participantId: owners.get(pet.id) ?? pet.transcript_id,
      })),
      ...{ gets, statements, focus: branch, collapsed, opened },
      colourOf: participantColours(interviews),
      allStatements: showsAll && (branch !== '' || statements.length <= MOST_UNFOLDED),
      revealedIds: unfolded.map(({ caseId, key }) => statementNodeId(caseId, key)),
    })
  }, [content, interviews, unfolded, showsAll, branch, collapsed, opened])
}

/** What belongs to the open branch. Statements fill the view, so participants and groups above them needn't be in it. */
function branchIds(graph: MapGraph, branch: string, open: MapItem | undefined, showsAll: boolean) {
  if (!branch) return []
  const ids = [...connectedTrace(graph, branch)]
  const isGroup = open?.kind === 'get'
  // The whole trace stays in focus unless statements are unfolded, which is so for a personal
  // theme at either level and for a group theme only with showsAll.
  if (open?.kind !== 'pet' && !(showsAll && isGroup)) return ids
  // Calling the id functions with an empty id gives the prefix to test for, so both must keep the
  // id at the end. From a trace of one participant, one group theme, one personal theme and two
  // statements, an open personal theme keeps three ids and an open group theme four, since it
  // stays in view itself.
  return ids.filter(
    (id) => !id.startsWith(caseNodeId('')) && (isGroup || !id.startsWith(getNodeId(''))),
  )
}

/**
 * A personal theme has one caption for both levels, as its statements are open in either. A group
 * theme needs showsAll for its own caption and otherwise gets the general one.
 */
function captionOf(open: MapItem | undefined, showsAll: boolean): string {
  if (open?.kind === 'pet') {
    return 'This personal theme’s statements are open; colours follow participants.'
  }
  if (open?.kind === 'get' && showsAll) {
    return 'Showing this group theme’s statements; All themes shows every theme.'
  }
  return 'Choose a personal theme to unfold it; drag a statement onto its participant’s personal theme to add it, or anything else to arrange.'
}

function changeContent(
  map: ThemeMap,
  content: MapContent,
  open: MapItem | undefined,
  showsAll: boolean,
): void {
  // Single nodes folded or opened by hand are forgotten, so the new level applies to the whole
  // map.
  map.set({ collapsed: [], opened: [], showsAll })
  // The toggle reads as all while a personal theme is open, so turning statements off has to leave
  // that theme as well. In the other cases nothing is above, and the current branch is opened
  // again.
  const above = !showsAll && open?.kind === 'pet' ? nodeAbove(content, open) : undefined
  openBranch(map, above ?? map.get().branch)
}

/** Without its statements, a personal theme gives way to what it belongs to. */
function nodeAbove({ gets }: MapContent, { pet, of }: Extract<MapItem, { kind: 'pet' }>): string {
  const get = gets.find(({ name }) => name === pet.get)
  // Without a matching group theme the participant is next, and without an interview the
  // UNASSIGNED node, so there is an id to open in each case.
  return get ? getNodeId(get.id) : caseNodeId(of?.id ?? UNASSIGNED)
}
