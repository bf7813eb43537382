import type { Annotation } from '../../../shared/coding/annotations'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { isOnSomeWords } from '../../../shared/ipa/turnExtracts'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import type { ActionMenuItem } from '../../frame/menus/ActionMenu'
import type { StudioDesk } from '../StudioDesk'
import { showStatementSource } from '../showTurn'
import { changeStatement } from '../statements'
import { themeOfStatement } from '../themeItems'
import { linkTurnTo, newThemeForTurn } from '../themeLinks'
import type { TableLook } from './TableLook'

type Turn = TranscriptSegment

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

export function statementItems(
  desk: StudioDesk,
  turn: Turn,
  statement: Annotation,
  pets: readonly PersonalTheme[],
): ActionMenuItem[] {
  return [
    {
      id: 'source',
      label: 'Read source',
      detail: `${formatTimestamp(turn.start)} · ${isOnSomeWords(statement, turn) ? 'Highlighted' : 'Whole'} passage`,
      select: () => showStatementSource(desk, turn, statement),
    },
    themeOfStatement(desk, statement, pets, 'Keep the statement and source'),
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
