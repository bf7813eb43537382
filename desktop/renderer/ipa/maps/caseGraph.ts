import type { CaseStatement } from '../../../shared/ipa/caseStatements'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { addTo } from '../../../shared/plain/addTo'
import { countOf } from '../../../shared/plain/countOf'
import type { MapGraph, MapKind } from '../../map/MapGraph'
import { node, participantIdentity } from './nodes'
import { type FanStatement, statementFan } from './statementFan'

/** The node that statements without a theme hang from. */
export const LOOSE = 'loose'

interface CaseGraphParts {
  /** Of the participant. */
  title: string
  /** The interview. */
  participantId: string
  pets: readonly Pick<PersonalTheme, 'id' | 'name'>[]
  statements: readonly (FanStatement & Pick<CaseStatement, 'pet'>)[]
  /** Every theme shows its statements. */
  allStatements: boolean
  /** The theme that is unfolded, by its node id; empty for none. */
  focused?: string
  /** Statements that show in a folded theme too. */
  revealedKeys?: readonly string[]
  /** Node ids of what was folded and unfolded by hand. */
  collapsed?: readonly string[]
  opened?: readonly string[]
}

/** The personal themes of one interview on the upper half of a circle, each with its statements turned outward. */
export function caseGraph(parts: CaseGraphParts): MapGraph {
  const { allStatements, focused = '', revealedKeys = [], collapsed = [], opened = [] } = parts
  const identity = participantIdentity(parts.participantId, parts.title)
  const revealed = new Set(revealedKeys)
  const groups = groupsOf(parts)
  const radius = allStatements
    ? Math.max(280, 58 * groups.length)
    : Math.max(210, 52 * groups.length)

  const branches = groups.map(({ id, kind, label, statements }, index) => {
    const angle = halfCircle(index, groups.length)
    const [x, y] = [radius * Math.cos(angle), 220 + radius * Math.sin(angle)]
    const { length: count } = statements
    const theme = node(id, kind, label, x, y, {
      ...{ badge: countOf(count, 'statement'), count },
      ...identity,
    })
    const isOpen =
      !collapsed.includes(id) && (allStatements || focused === id || opened.includes(id))
    const shown = isOpen ? statements : statements.filter(({ key }) => revealed.has(key))
    const fan = statementFan(theme, shown, angle)
    return { nodes: [theme, ...fan.nodes], links: fan.links }
  })
  return {
    nodes: branches.flatMap(({ nodes }) => nodes),
    links: branches.flatMap(({ links }) => links),
  }
}

/** From the left over the top to the right. */
export const halfCircle = (index: number, count: number): number =>
  count === 1 ? -Math.PI / 2 : -Math.PI + (Math.PI * index) / (count - 1)

interface Group {
  id: string
  kind: MapKind
  label: string
  statements: readonly FanStatement[]
}

function groupsOf({ pets, statements }: CaseGraphParts): Group[] {
  const names = new Set(pets.map(({ name }) => name))
  const byPet = new Map<string, FanStatement[]>()
  for (const statement of statements) {
    addTo(byPet, names.has(statement.pet) ? statement.pet : '', statement)
  }
  const groups = pets.map(
    ({ id, name }): Group => ({ id, kind: 'pet', label: name, statements: byPet.get(name) ?? [] }),
  )
  const loose = byPet.get('')
  if (!loose) return groups
  return [...groups, { id: LOOSE, kind: 'loose', label: 'Not yet in a theme', statements: loose }]
}
