/*
 * Lays out the themes of all interviews as nodes and links with coordinates. groupGraph completes
 * the list of participants, lets one of two layouts place participants and themes on a shared
 * Drawing, then adds loose statements and the links from participants to themes. These last steps
 * look nodes up by id, so they must follow the layout. Themes are matched to their group themes,
 * and statements to their themes, by name and not by id. Which themes show all their statements is
 * settled by rules set up once, when the Drawing is built.
 */
import type { CaseStatement } from '../../../shared/ipa/caseStatements'
import type { GroupTheme, PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { addTo } from '../../../shared/plain/addTo'
import { countOf } from '../../../shared/plain/countOf'
import type { MapGraph, MapLink, MapNode, MapPoint } from '../../map/MapGraph'
import { halfCircle } from './caseGraph'
import { link, node, participantIdentity, UNASSIGNED } from './nodes'
import { type FanStatement, statementFan } from './statementFan'

export const petNodeId = (id: string): string => `pet:${id}`
export const getNodeId = (id: string): string => `get:${id}`
export const caseNodeId = (id: string): string => `case:${id}`
/**
 * Must give the same ids as the nodes from addFan, since focus and revealedIds are compared with
 * it.
 */
export const statementNodeId = (tid: string, key: string): string => `es:${tid}:${key}`

/** An interview, under its participant's name. */
interface MapParticipant {
  id: string
  label: string
}

export interface MapPet extends Pick<PersonalTheme, 'id' | 'name' | 'get'> {
  /** Its interview; empty for none. */
  participantId: string
}

interface MapStatement extends FanStatement, Pick<CaseStatement, 'pet'> {
  /** Its interview. */
  tid: string
}

export interface GroupGraphParts {
  participants: readonly MapParticipant[]
  pets: readonly MapPet[]
  gets: readonly Pick<GroupTheme, 'id' | 'name'>[]
  statements: readonly MapStatement[]
  /** One of the six participant colours for an interview, 0 to 5. */
  colourOf: (participantId: string) => number
  /** Every theme shows its statements, or every one of the branch in focus. */
  allStatements: boolean
  /** A node id, or empty. */
  focus?: string
  /** Node ids of statements that show in a folded theme too. */
  revealedIds?: readonly string[]
  /** Node ids of what was folded and unfolded by hand. */
  collapsed?: readonly string[]
  opened?: readonly string[]
}

/** Group themes above the personal themes that they bring together, and these above their participants. */
export function groupGraph(parts: GroupGraphParts): MapGraph {
  const drawing = new Drawing(parts, casesOf(parts))
  if (parts.gets.length > 0) drawGroups(drawing)
  else drawCases(drawing)
  drawLoose(drawing)
  for (const pet of parts.pets) {
    const [from, to] = [caseNodeId(caseOf(pet)), petNodeId(pet.id)].map((id) => drawing.find(id))
    if (from && to) drawing.links.push(link(from, to))
  }
  return drawing
}

const caseOf = ({ participantId }: MapPet): string => participantId || UNASSIGNED

/** Themes may come from interviews that are gone. */
function casesOf({ participants, pets }: GroupGraphParts): MapParticipant[] {
  const known = new Set(participants.map(({ id }) => id))
  // Several themes of one unknown interview bring in a single participant, placed after the known
  // ones.
  const others = [...new Set(pets.map(caseOf))].filter((id) => !known.has(id))
  return [
    ...participants,
    ...others.map((id) => ({
      id,
      label: id === UNASSIGNED ? 'Case not assigned' : 'Interview unavailable',
    })),
  ]
}

/** Of a personal theme, by which its statements are found. */
const membership = (tid: string, pet: string): string => JSON.stringify([tid, pet])

/**
 * The graph while it is drawn, and also the result: nodes and links keep the order in which they
 * were added.
 */
class Drawing implements MapGraph {
  readonly nodes: MapNode[] = []
  readonly links: MapLink[] = []
  /**
   * Filled by add, together with nodes; a node pushed past add would not be found for a link.
   */
  private readonly byNodeId = new Map<string, MapNode>()
  private readonly evidence = new Map<string, MapStatement[]>()
  private readonly revealed: ReadonlySet<string>
  private readonly isOpen: (pet: MapPet) => boolean

  constructor(
    readonly parts: GroupGraphParts,
    readonly cases: readonly MapParticipant[],
  ) {
    // Grouped by interview and theme name together, so that themes of the same name in two
    // interviews keep their statements apart.
    for (const one of parts.statements) addTo(this.evidence, membership(one.tid, one.pet), one)
    this.revealed = new Set(parts.revealedIds)
    this.isOpen = unfolding(parts)
  }

  find(id: string): MapNode | undefined {
    return this.byNodeId.get(id)
  }

  add(one: MapNode): MapNode {
    this.nodes.push(one)
    this.byNodeId.set(one.id, one)
    return one
  }

  addCase({ id, label }: MapParticipant, x: number, y: number): void {
    this.add(node(caseNodeId(id), 'case', label, x, y, this.identity(id, label)))
  }

  addPet(pet: MapPet, { x, y }: MapPoint, angle: number): MapNode {
    const participant = this.cases.find(({ id }) => id === caseOf(pet))
    // Uses the theme's own participantId, while its parent goes by caseOf, which turns an empty
    // one into UNASSIGNED.
    const evidence = this.evidence.get(membership(pet.participantId, pet.name)) ?? []
    const theme = this.add(
      node(petNodeId(pet.id), 'pet', pet.name, x, y, {
        ...this.identity(pet.participantId, participant?.label),
        parent: caseNodeId(caseOf(pet)),
        count: evidence.length,
      }),
    )
    this.addFan(theme, this.isOpen(pet) ? evidence : this.revealedOf(evidence), angle)
    return theme
  }

  private identity(id: string, label = '') {
    return participantIdentity(id, label, this.parts.colourOf)
  }

  revealedOf(statements: readonly MapStatement[]): MapStatement[] {
    return statements.filter(({ tid, key }) => this.revealed.has(statementNodeId(tid, key)))
  }

  addFan(parent: MapNode, statements: readonly MapStatement[], angle: number): void {
    // Two interviews can use the same key. With the interview in front, key s of i1 becomes i1:s
    // and its node es:i1:s, as in statementNodeId.
    const keyed = statements.map((one) => ({ ...one, key: `${one.tid}:${one.key}` }))
    const fan = statementFan(parent, keyed, angle)
    for (const one of fan.nodes) this.add(one)
    this.links.push(...fan.links)
  }
}

/** Whether a theme shows all its statements: as it was folded by hand, else by what is in focus. */
function unfolding(parts: GroupGraphParts): (pet: MapPet) => boolean {
  const { pets, gets, statements, allStatements, focus = '', collapsed = [], opened = [] } = parts
  // A statement in focus counts as its theme: es:i1:s opens the theme of i1 that the statement
  // names.
  const statement = statements.find(({ tid, key }) => statementNodeId(tid, key) === focus)
  const focused =
    pets.find(({ id }) => petNodeId(id) === focus) ??
    pets.find(({ name, participantId }) =>
      statement ? name === statement.pet && participantId === statement.tid : false,
    )
  const group = gets.find(({ id }) => getNodeId(id) === focus)
  const participant = focus.startsWith(caseNodeId('')) ? focus : ''
  const [folded, unfolded] = [new Set(collapsed), new Set(opened)]
  // The first rule that applies decides: folded by hand, unfolded by hand, then the theme in
  // focus, which opens alone and even without allStatements. Only after these does allStatements
  // count, narrowed to the group theme or participant in focus.
  return (pet) => {
    const id = petNodeId(pet.id)
    if (folded.has(id)) return false
    if (unfolded.has(id)) return true
    if (focused) return pet === focused
    const isInGroup = !group || pet.get === group.name
    const isInCase = !participant || caseNodeId(caseOf(pet)) === participant
    return allStatements && isInGroup && isInCase
  }
}

/** Without group themes: every participant among their themes, side by side. */
function drawCases(drawing: Drawing): void {
  const { cases, parts } = drawing
  const petsByCase = new Map<string, MapPet[]>()
  for (const pet of parts.pets) addTo(petsByCase, caseOf(pet), pet)
  for (const [index, participant] of cases.entries()) {
    // Centred on zero: two participants stand at -330 and 330.
    const [x, y] = [(index - (cases.length - 1) / 2) * 660, 300]
    drawing.addCase(participant, x, y)
    const pets = petsByCase.get(participant.id) ?? []
    // Up to four themes keep the least radius of 210; five need 240.
    const radius = Math.max(210, 48 * pets.length)
    for (const [place, pet] of pets.entries()) {
      const angle = halfCircle(place, pets.length)
      const at = { x: x + radius * Math.cos(angle), y: y + radius * Math.sin(angle) }
      drawing.addPet(pet, at, angle)
    }
  }
}

/** Themes stand in rows of four. */
const IN_ROW = 4

/**
 * Finds a theme's place in its row, the last of which may be shorter. With five themes, index 0 is
 * 1.5 columns left of the middle, and index 4 stands alone in row 1 with fromMiddle 0.
 */
const rowOf = (index: number, count: number) => {
  const row = Math.floor(index / IN_ROW)
  const inRow = Math.min(IN_ROW, count - IN_ROW * row)
  const column = index % IN_ROW
  return { row, inRow, column, fromMiddle: column - (inRow - 1) / 2 }
}

function drawGroups(drawing: Drawing): void {
  const { cases, parts } = drawing
  const { pets, gets } = parts
  const ranks = new Map(cases.map(({ id }, index) => [id, index]))
  // Themes without an interview aren't in ranks, get -1 and so come first.
  const rank = ({ participantId }: MapPet) => ranks.get(participantId) ?? -1
  const groups = gets.map((get) => {
    const members = pets.filter((pet) => pet.get === get.name).sort((a, b) => rank(a) - rank(b))
    // One theme gets the least width of 310, two get 410, and from four on it stays at 774.
    const width = Math.max(310, 182 * Math.min(IN_ROW, members.length) + 46)
    return { get, members, width }
  })
  const total = groups.reduce((sum, { width }) => sum + width, 0)
  // The groups together are centred on zero: widths of 310 and 410 start at -360 and give the
  // middles -205 and 155.
  let left = -total / 2
  for (const { get, members, width } of groups) {
    drawGroup(drawing, get, members, left + width / 2)
    left += width
  }
  // At most 460, less when the groups are narrower than that for each participant; the 1 avoids
  // dividing by zero without participants.
  const apart = Math.min(460, total / Math.max(1, cases.length))
  const middles = new Map(
    cases.map(({ id }, index) => [id, (index - (cases.length - 1) / 2) * apart]),
  )
  drawUnlinked(drawing, middles)
  for (const participant of cases) {
    drawing.addCase(participant, middles.get(participant.id) ?? 0, 420)
  }
}

function drawGroup(
  drawing: Drawing,
  { id, name }: Pick<GroupTheme, 'id' | 'name'>,
  members: readonly MapPet[],
  middle: number,
): void {
  const badge = countOf(members.length, 'theme')
  const group = drawing.add(node(getNodeId(id), 'get', name, middle, -200, { badge }))
  for (const [index, pet] of members.entries()) {
    const { row, inRow, column, fromMiddle } = rowOf(index, members.length)
    const offset = fromMiddle * 182
    // Each further row lies 195 lower, and themes hang lower toward the ends: of four, the outer
    // ones are 273 aside and about 33 down.
    const at = { x: middle + offset, y: 90 + 195 * row + 0.12 * Math.abs(offset) }
    // Fans point downward, from 0.78π at the left end of a row to 0.22π at the right. A lone theme
    // points straight down, as the division would be by zero.
    const angle = inRow === 1 ? Math.PI / 2 : Math.PI * (0.78 - (0.56 * column) / (inRow - 1))
    drawing.links.push(link(group, drawing.addPet(pet, at, angle)))
  }
}

/** Themes that no group theme has taken up stand below their participants. */
function drawUnlinked(drawing: Drawing, middles: ReadonlyMap<string, number>): void {
  const { pets, gets } = drawing.parts
  const names = new Set(gets.map(({ name }) => name))
  // Also takes in themes whose get names a group theme that isn't in gets.
  const unlinked = pets.filter(({ get }) => !names.has(get))
  const byCase = new Map<string, MapPet[]>()
  for (const pet of unlinked) addTo(byCase, caseOf(pet), pet)
  for (const pet of unlinked) {
    const others = byCase.get(caseOf(pet)) ?? []
    const { row, fromMiddle } = rowOf(others.indexOf(pet), others.length)
    const x = (middles.get(caseOf(pet)) ?? 0) + fromMiddle * 184
    drawing.addPet(pet, { x, y: 655 + 190 * row }, Math.PI / 2)
  }
}

/** Statements that were asked for and are in no theme hang from their participant. */
function drawLoose(drawing: Drawing): void {
  const { pets, statements } = drawing.parts
  const inThemes = new Set(pets.map(({ participantId, name }) => membership(participantId, name)))
  // Compared with the themes in pets, so a statement that names a theme not among them counts as
  // loose too.
  const loose = drawing
    .revealedOf(statements)
    .filter(({ tid, pet }) => !inThemes.has(membership(tid, pet)))
  for (const { id } of drawing.cases) {
    const participant = drawing.find(caseNodeId(id))
    const own = loose.filter(({ tid }) => tid === id)
    if (participant) drawing.addFan(participant, own, Math.PI / 2)
  }
}
