/*
 * Builds the menus for a statement in the margin and for its personal theme, and finds the
 * statement that a theme is asked for. Statements are looked up by turn and key when a menu is
 * opened, so the menu shows them as they are then. A theme can be given only to a statement that
 * has an annotation. Where none touches the words, the composer opens first, and the theme menu
 * follows once the statement is kept and drawn.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import {
  STATEMENT_COLORS,
  statementColorLabel,
  statementFill,
} from '../../../shared/coding/statementColors'
import type { StatementSpan } from '../../../shared/coding/statementSpan'
import { groupFinder } from '../../../shared/ipa/groupFinder'
import type { ActionMenuItem } from '../../frame/menus/ActionMenu'
import { onceDrawn } from '../../frame/motion/onceDrawn'
import { type MenuPlace, openMenuAt } from '../openMenu'
import { openTheme, themeOfStatement, themeTagItems } from '../themeItems'
import { focusWords } from './choosing'
import { openComposer } from './composing'
import type { Page } from './Page'
import { recolourStatement, removeStatement, statementsOf } from './statementsInPlace'

// What can be done with a statement, and with its personal theme.

type Items = ActionMenuItem[]

const statementOn = (page: Page, turnId: string, key: string) =>
  statementsOf(page, turnId).find((statement) => statement.key === key)

export function openStatementMenu(page: Page, turnId: string, key: string, place: MenuPlace): void {
  openMenuAt(page.desk, place, 'Statement actions', statementItems(page, turnId, key))
}

function statementItems(page: Page, turnId: string, key: string): Items {
  const statement = statementOn(page, turnId, key)
  if (!statement) return []
  const { annotation } = statement
  const edit = {
    id: 'edit',
    label: 'Edit statement',
    select: () => page.set({ editing: key }),
  }
  const remove = {
    id: 'remove',
    label: 'Remove statement',
    detail: 'Keeps the words and your notes',
    destructive: true,
    // The focus goes to the turn's words only if the statement was really removed; otherwise it is
    // left alone.
    async select() {
      if (await removeStatement(page, turnId, statement)) focusWords(page, turnId)
    },
  }
  // A statement without an annotation is kept on the turn itself, so it has no colour or theme to
  // change and offers just these two actions.
  if (!annotation) return [edit, remove]
  const { pet, color } = annotation
  const group = groupFinder(page.pets)(annotation)
  return [
    edit,
    {
      id: 'colour',
      label: 'Colour',
      detail: statementColorLabel(color) || undefined,
      children: colourItems(page, annotation),
    },
    themeOfStatement(page.desk, annotation, page.pets, 'Keep the statement and its words'),
    ...(pet ? [openTheme(page.desk, pet)] : []),
    ...(group
      ? [{ id: 'get', label: 'Part of a group theme', detail: group, disabled: true }]
      : []),
    remove,
  ]
}

const colourItems = (page: Page, statement: Annotation): Items =>
  STATEMENT_COLORS.map(({ key, label, bg }) => {
    // Only the statement's fill is put in lower case, so the colours in the list must be in lower
    // case to be recognised as the current one.
    const isCurrent = bg === statementFill(statement.color).toLowerCase()
    return {
      id: key,
      label,
      color: bg,
      ...(isCurrent && { disabled: true, detail: 'Current colour' }),
      select: () => void recolourStatement(page, statement, bg),
    }
  })

export function openThemeMenu(page: Page, turnId: string, key: string, place: MenuPlace): void {
  const { desk, pets } = page
  const annotation = statementOn(page, turnId, key)?.annotation
  if (!annotation) return
  const items = themeTagItems(desk, annotation, pets, 'Keeps the statement and its words')
  openMenuAt(desk, place, 'Personal theme', items)
}

/** Letters of a statement that a row has room for. */
const ROW = 60

/** Asks for the personal theme of what is written on words, or on a turn. Without a statement there, that comes first. */
export function themeFor(
  page: Page,
  turnId: string,
  words: StatementSpan | undefined,
  place: MenuPlace | undefined,
): void {
  // Without words, each annotated statement of the turn counts. With words, a whole-turn statement
  // counts too, and others must overlap them: words 4 to 7 touch a statement at 6 to 10, but not
  // one at 7 to 10, because ends are exclusive.
  const touching = statementsOf(page, turnId).filter(
    ({ annotation, whole, span }) =>
      annotation && (!words || whole || (span && span.start < words.end && span.end > words.start)),
  )
  const [first] = touching
  if (!first) {
    const onKept = (key: string) =>
      // By then the statement stands in its margin, and nothing else asks for the focus.
      onceDrawn(() => {
        const item = itemOf(page, key)
        if (item) openThemeMenu(page, turnId, key, item.getBoundingClientRect())
      })
    openComposer(page, 'statement', turnId, words, { onKept })
    return
  }
  // The menu opens at the statement in the margin if it is drawn there, else at the place passed
  // in. With neither, nothing opens.
  const at = itemOf(page, first.key)?.getBoundingClientRect() ?? place
  if (!at) return
  if (touching.length === 1) {
    openThemeMenu(page, turnId, first.key, at)
    return
  }
  const choice = touching.map(({ key, text, annotation }) => ({
    id: key,
    label: text.length > ROW ? `${text.slice(0, ROW - 1)}…` : text,
    detail: annotation?.pet ? `PET · ${annotation.pet}` : undefined,
    select: () => openThemeMenu(page, turnId, key, at),
  }))
  openMenuAt(page.desk, at, 'Personal theme for which statement', choice)
}

/**
 * Keys are escaped because they stand inside a quoted selector, where a quote or backslash would
 * break it.
 */
const itemOf = ({ desk }: Page, key: string) =>
  desk.area?.querySelector(`[data-margin-key="${CSS.escape(key)}"]`)
