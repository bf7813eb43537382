/*
 * Builds the reading page's menus and hands them to the desk, which holds one menu at a time. An
 * opener gathers its items from the page as it stands at that moment, and the work itself waits in
 * each item's `select`. From there control goes to the composer, the annotator, the theme links or
 * the actions on statements. Asking for a theme where no statement stands takes a longer way: the
 * composer comes first, and the theme menu follows once the statement is kept.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import { NOTE_KIND_LABELS, NOTE_KINDS } from '../../../shared/coding/noteKinds'
import { MARK_ITEMS } from '../../../shared/coding/passageMarks'
import {
  STATEMENT_COLORS,
  statementColorLabel,
  statementFill,
} from '../../../shared/coding/statementColors'
import type { StatementSpan } from '../../../shared/coding/statementSpan'
import type { AnnotatorTarget } from '../../annotator/AnnotatorTarget'
import type { ActionMenuItem } from '../../frame/menus/ActionMenu'
import { linkStatement, newThemeFor } from '../themeLinks'
import { letGo } from './choosing'
import { openComposer, wordsIn } from './composing'
import type { Page } from './Page'
import { quoteTurn } from './pageActions'
import { recolourStatement, removeStatement, statementsOf } from './statementsInPlace'

// What can be done with a statement, with its theme, with a whole turn and with chosen words.

type Items = ActionMenuItem[]

/** What a menu opens under, as it stands in the window. */
type Place = Pick<DOMRect, 'left' | 'bottom'>

/**
 * With no items nothing opens. The item builders rely on this and answer an empty list when a
 * statement can't be found.
 */
function openMenu({ desk }: Page, { left, bottom }: Place, label: string, items: Items): void {
  if (items.length > 0) desk.set({ menu: { label, at: { x: left, y: bottom + 4 }, items } })
}

/**
 * Looks among the turn's statements at the time of the call, so a key from an older drawing of the
 * page may find nothing.
 */
const statementOn = (page: Page, turnId: string, key: string) =>
  statementsOf(page, turnId).find((statement) => statement.key === key)

export function openStatementMenu(page: Page, turnId: string, key: string, place: Place): void {
  openMenu(page, place, 'Statement actions', statementItems(page, turnId, key))
}

function statementItems(page: Page, turnId: string, key: string): Items {
  const statement = statementOn(page, turnId, key)
  if (!statement) return []
  const { annotation } = statement
  const edit = {
    id: 'edit',
    label: 'Edit statement',
    // Only sets which key is being edited; the text is not touched here.
    select: () => page.set({ editing: key }),
  }
  const remove = {
    id: 'remove',
    label: 'Remove statement',
    detail: 'Keeps the words and your notes',
    destructive: true,
    select: () => void removeStatement(page, turnId, statement),
  }
  // Colour and theme are kept on the annotation, so a statement without one can only be edited or
  // removed.
  if (!annotation) return [edit, remove]
  const { pet, color } = annotation
  // The statement's own group theme wins. Otherwise it is taken from the personal theme with the
  // same name, and with neither the group row is left out.
  const group = annotation.get || page.pets.find(({ name }) => name === pet)?.get
  return [
    edit,
    {
      id: 'colour',
      label: 'Colour',
      detail: statementColorLabel(color) || undefined,
      children: colourItems(page, annotation),
    },
    {
      id: 'pet',
      label: pet ? 'Change personal theme' : 'Add to a personal theme',
      detail: pet || undefined,
      children: [
        ...page.pets.map(({ id, name }) => ({
          id,
          label: name,
          ...(name === pet && { disabled: true, detail: 'Current personal theme' }),
          // Themes are linked by name, not by id; the id only tells the menu rows apart.
          select: () => void linkStatement(page.desk, annotation, name),
        })),
        newTheme(page, annotation),
        ...(pet
          ? [
              unlink(
                page,
                annotation,
                'unlink',
                'Remove personal theme link',
                'Keep the statement and its words',
              ),
            ]
          : []),
      ],
    },
    ...(pet ? [openTheme(page, pet)] : []),
    ...(group
      ? [{ id: 'get', label: 'Part of a group theme', detail: group, disabled: true }]
      : []),
    remove,
  ]
}

const colourItems = (page: Page, statement: Annotation): Items =>
  STATEMENT_COLORS.map(({ key, label, bg }) => {
    // Only the statement's fill is put in lower case, so the current colour is recognised as long
    // as the palette writes its `bg` values in lower case too.
    const isCurrent = bg === statementFill(statement.color).toLowerCase()
    return {
      id: key,
      label,
      color: bg,
      ...(isCurrent && { disabled: true, detail: 'Current colour' }),
      select: () => void recolourStatement(page, statement, bg),
    }
  })

const newTheme = ({ desk }: Page, statement: Annotation): ActionMenuItem => ({
  id: 'new',
  label: 'New personal theme…',
  // `desk.open` is read when the item is pressed, not when the menu is built. Without an open
  // interview the press does nothing.
  select: () => void (desk.open && newThemeFor(desk, desk.open, statement)),
})

const openTheme = ({ desk }: Page, name: string): ActionMenuItem => ({
  id: 'open',
  label: 'Open personal theme',
  detail: name,
  select: () => desk.select({ kind: 'pet', id: name }),
})

/**
 * An empty theme name takes the link away. The id and the words come from the caller, because the
 * two menus that offer this word it differently.
 */
const unlink = (
  { desk }: Page,
  statement: Annotation,
  id: string,
  label: string,
  detail: string,
): ActionMenuItem => ({
  ...{ id, label, detail },
  select: () => void linkStatement(desk, statement, ''),
})

export function openThemeMenu(page: Page, turnId: string, key: string, place: Place): void {
  openMenu(page, place, 'Personal theme', themeItems(page, turnId, key))
}

function themeItems(page: Page, turnId: string, key: string): Items {
  const annotation = statementOn(page, turnId, key)?.annotation
  if (!annotation) return []
  const { pet } = annotation
  // The current theme is left out here, whereas the statement menu shows it disabled.
  const choices = [
    ...page.pets
      .filter(({ name }) => name !== pet)
      .map(({ id, name }) => ({
        id,
        label: name,
        select: () => void linkStatement(page.desk, annotation, name),
      })),
    newTheme(page, annotation),
  ]
  // Without a theme the choices are the menu itself; with one they move a level down, under the
  // change item.
  if (!pet) return choices
  return [
    openTheme(page, pet),
    { id: 'change', label: 'Change personal theme', children: choices },
    unlink(
      page,
      annotation,
      'remove',
      'Remove from this theme',
      'Keeps the statement and its words',
    ),
  ]
}

/** Letters of a statement that a row has room for. */
const ROW = 60

/** Asks for the personal theme of what is written on words, or on a turn. Without a statement there, that comes first. */
export function themeFor(
  page: Page,
  turnId: string,
  words: StatementSpan | undefined,
  place: Place | undefined,
): void {
  // Only statements with an annotation count, as a theme is linked to that. Without words all of
  // these on the turn do, and a statement on the whole turn touches any words. Ends are exclusive:
  // a span of 0 to 5 doesn't touch words from 5 to 9, because 5 > 5 fails.
  const touching = statementsOf(page, turnId).filter(
    ({ annotation, whole, span }) =>
      annotation && (!words || whole || (span && span.start < words.end && span.end > words.start)),
  )
  const [first] = touching
  if (!first) {
    // If the margin item still isn't there after two frames, no menu opens, but the statement
    // stays kept.
    const onKept = (key: string) =>
      // By then the statement stands in its margin, and nothing else asks for the focus.
      requestAnimationFrame(() =>
        requestAnimationFrame(() => {
          const item = itemOf(page, key)
          if (item) openThemeMenu(page, turnId, key, item.getBoundingClientRect())
        }),
      )
    openComposer(page, 'statement', turnId, words, { onKept })
    return
  }
  // The statement's own margin item is the better anchor; `place` serves when that isn't on the
  // page. With neither there is nowhere to open.
  const at = itemOf(page, first.key)?.getBoundingClientRect() ?? place
  if (!at) return
  if (touching.length === 1) {
    openThemeMenu(page, turnId, first.key, at)
    return
  }
  // A text of 61 letters is cut to 59 and an ellipsis, which makes 60 again; one of exactly 60
  // stays whole.
  const choice = touching.map(({ key, text, annotation }) => ({
    id: key,
    label: text.length > ROW ? `${text.slice(0, ROW - 1)}…` : text,
    detail: annotation?.pet ? `PET · ${annotation.pet}` : undefined,
    select: () => openThemeMenu(page, turnId, key, at),
  }))
  openMenu(page, at, 'Personal theme for which statement', choice)
}

/**
 * Keys can hold characters that mean something in a selector, such as quotes, so they are escaped.
 * Answers nothing while the desk has no area.
 */
const itemOf = ({ desk }: Page, key: string) =>
  desk.area?.querySelector(`[data-margin-key="${CSS.escape(key)}"]`)

const KIND_HINTS = {
  exploratory: 'What is being described',
  linguistic: 'How it is said',
  conceptual: 'What it might mean',
}
const DIARY_HINT = 'Kept in your Reflexive diary, apart from the analysis'

export function openWholeMenu(page: Page, turnId: string, place: Place): void {
  // The first call fixes the kind, the second is the press. Undefined words stand for the whole
  // answer.
  const begin = (kind: 'statement' | 'reflection') => () =>
    openComposer(page, kind, turnId, undefined)
  openMenu(page, place, 'The whole answer', [
    ...NOTE_KINDS.map((noteKind) => ({
      id: `note-${noteKind}`,
      label: NOTE_KIND_LABELS[noteKind],
      detail: KIND_HINTS[noteKind],
      select: () => openComposer(page, 'note', turnId, undefined, { noteKind }),
    })),
    {
      id: 'statement',
      label: 'Statement',
      detail: 'An experiential statement for the whole answer',
      select: begin('statement'),
    },
    {
      id: 'quote',
      label: 'Quotation',
      detail: 'Save the whole answer as a quotation',
      select() {
        // The turn is fetched at the press, so its text is the one that stands then.
        const turn = page.desk.open?.interview.getTurn(turnId)
        if (turn) void quoteTurn(page.desk, turn)
      },
    },
    { id: 'reflect', label: 'Reflection', detail: DIARY_HINT, select: begin('reflection') },
  ])
}

/** Hands the chosen words to the annotator, for what it asks itself. */
export function annotateChosen(
  page: Page,
  action: AnnotatorTarget['action'],
  place: Place | undefined,
): void {
  const { chosen } = page.get()
  const segment = chosen && page.desk.open?.interview.getTurn(chosen.turnId)
  if (!chosen || !segment) return
  const { start, end } = chosen
  // Without a place it opens near the middle, at least 40 pixels from the left: a window of 1000
  // gives 280, one of 500 would give 30 and gets 40.
  const at = place
    ? { x: place.left, y: place.bottom + 4 }
    : { x: Math.max(40, innerWidth / 2 - 220), y: 140 }
  const quote = segment.text.slice(start, end)
  page.desk.set({ target: { segment, quote, quoteStart: start, quoteEnd: end, ...at, action } })
  // Comes after the target is set from the chosen range. A memo keeps the words chosen.
  if (action !== 'memo') letGo(page)
}

export function openMoreMenu(page: Page, place: Place): void {
  const { chosen } = page.get()
  if (!chosen) return
  const { turnId } = chosen
  // The words are fixed when the menu opens, for the theme and the reflection. Marks and the memo
  // go through annotateChosen, which reads the choice again when pressed.
  const words = wordsIn(chosen, turnId)
  openMenu(page, place, 'More for these words', [
    {
      id: 'pet',
      label: 'Add to a personal theme…',
      select: () => themeFor(page, turnId, words, place),
    },
    {
      id: 'marks',
      label: 'Mark passage',
      children: MARK_ITEMS.map(({ id, label, hint }) => ({
        ...{ id, label, detail: hint },
        select: () => annotateChosen(page, `mark:${id}`, place),
      })),
    },
    {
      id: 'reflect',
      label: 'Reflection',
      detail: DIARY_HINT,
      select: () => openComposer(page, 'reflection', turnId, words),
    },
    { id: 'memo', label: 'Case memo', select: () => annotateChosen(page, 'memo', place) },
  ])
}
