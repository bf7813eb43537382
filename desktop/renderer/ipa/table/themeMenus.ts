import type { Annotation } from '../../../shared/coding/annotations'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { isOnSomeWords } from '../../../shared/ipa/turnExtracts'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import type { ActionMenuItem } from '../../frame/menus/ActionMenu'
import type { StudioDesk } from '../StudioDesk'
import { showStatementSource } from '../showTurn'
import { changeStatement } from '../statements'
import { linkStatement, linkTurnTo, newThemeFor, newThemeForTurn } from '../themeLinks'
import type { TableLook } from './TableLook'

type Turn = TranscriptSegment
type Pets = readonly PersonalTheme[]

const NO_THEMES: ActionMenuItem = {
  id: 'none',
  label: 'No themes for this case yet: start the first one below.',
  disabled: true,
}

/** What can be done about the personal theme of a turn as a whole. */
export function turnThemeItems(
  desk: StudioDesk,
  turn: Turn,
  linked: string,
  { pets, hues, participantInk }: TableLook,
): ActionMenuItem[] {
  const { open } = desk
  if (!open) return []
  const themes = pets.map(({ id, name }) => {
    const isLinked = name === linked
    return {
      id,
      label: isLinked ? `✓ ${name}` : name,
      color: hues.get(name) ?? participantInk,
      hint: isLinked
        ? 'Linked: click to remove the link (nothing is deleted)'
        : 'Link this turn as evidence for this theme',
      select: () => void linkTurnTo(desk, open, turn, isLinked ? '' : name),
    }
  })
  return [
    ...(themes.length > 0 ? themes : [NO_THEMES]),
    {
      id: 'new',
      label: '+ New Personal Experiential Theme…',
      select: () => void newThemeForTurn(desk, open, turn),
    },
  ]
}

const newTheme = (desk: StudioDesk, statement: Annotation): ActionMenuItem => ({
  id: 'new',
  label: 'New personal theme…',
  select: () => void (desk.open && newThemeFor(desk, desk.open, statement)),
})

/** For the tag of the theme that a statement belongs to. */
export const themeTagItems = (
  desk: StudioDesk,
  statement: Annotation,
  pets: Pets,
): ActionMenuItem[] => [
  {
    id: 'open',
    label: 'Open personal theme',
    detail: statement.pet,
    select: () => desk.select({ kind: 'pet', id: statement.pet }),
  },
  {
    id: 'change',
    label: 'Change personal theme',
    children: [
      ...pets
        .filter(({ name }) => name !== statement.pet)
        .map(({ id, name }) => ({
          id,
          label: name,
          select: () => void linkStatement(desk, statement, name),
        })),
      newTheme(desk, statement),
    ],
  },
  {
    id: 'remove',
    label: 'Remove from this theme',
    detail: 'Keeps the statement and its source',
    select: () => void linkStatement(desk, statement, ''),
  },
]

export function statementItems(
  desk: StudioDesk,
  turn: Turn,
  statement: Annotation,
  pets: Pets,
): ActionMenuItem[] {
  const { pet } = statement
  const unlink: ActionMenuItem = {
    id: 'unlink',
    label: 'Remove personal theme link',
    detail: 'Keep the statement and source',
    select: () => void linkStatement(desk, statement, ''),
  }
  return [
    {
      id: 'source',
      label: 'Read source',
      detail: `${formatTimestamp(turn.start)} · ${isOnSomeWords(statement, turn) ? 'Highlighted' : 'Whole'} passage`,
      select: () => showStatementSource(desk, turn, statement.id),
    },
    {
      id: 'theme',
      label: pet ? 'Change personal theme' : 'Add to a personal theme',
      detail: pet || undefined,
      children: [
        ...pets.map(({ id, name }) => ({
          id,
          label: name,
          ...(name === pet && { disabled: true, detail: 'Current personal theme' }),
          select: () => void linkStatement(desk, statement, name),
        })),
        newTheme(desk, statement),
        ...(pet ? [unlink] : []),
      ],
    },
    {
      id: 'remove',
      label: 'Remove statement',
      detail: 'Keep the source passage',
      destructive: true,
      select() {
        const { open } = desk
        if (open) void desk.change(() => changeStatement(desk, open, turn, statement.id))
      },
    },
  ]
}
