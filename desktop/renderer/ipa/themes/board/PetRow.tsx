/*
 * Draws one personal theme as a row that can be dragged, dropped on and opened. Statements and
 * passages belong to a theme by its name, whereas the order and the open row go by its id. What is
 * dropped on a row is either statements, which move into the theme, or another theme, which is
 * reordered. The row gathers the theme's statements and passages once, for the counts in its head
 * and for the details below.
 */
import { useMemo } from 'react'
import type { Annotation } from '../../../../shared/coding/annotations'
import { turnFinder } from '../../../../shared/coding/turnFinder'
import type { CaseStatement } from '../../../../shared/ipa/caseStatements'
import type { PersonalTheme } from '../../../../shared/ipa/ipaThemes'
import { countOf } from '../../../../shared/plain/countOf'
import { SourceQuote } from '../../../coding/SourceQuote'
import buttons from '../../../frame/controls/buttons.module.css'
import { Icon } from '../../../frame/controls/Icon'
import text from '../../../frame/controls/text.module.css'
import { nameCarried } from '../../../frame/drags/DragPreview'
import { languageOf } from '../../../study/languageOf'
import type { CaseWork } from '../useCaseWork'
import { moveTo, reorder } from './boardActions'
import { BOARD_DRAG, printBoardDrag } from './boardDrag'
import styles from './PetRow.module.css'
import { StatementList } from './StatementList'
import { type BoardParts, useBoard, useIsBlocked } from './ThemeBoard'
import { placeOf, useBoardDrop } from './useBoardDrop'

interface PetRowProps extends BoardParts {
  pet: PersonalTheme
  /** Ids of its neighbours. */
  before?: string
  /**
   * Missing for the last row, as `before` is for the first. The arrow is then marked with
   * `aria-disabled` and does nothing when pressed, but is not truly disabled, so it keeps the
   * focus when a theme moved step by step reaches the end.
   */
  after?: string
  /**
   * Supplied by `PetList`, which also sees to the focus once the row is gone.
   */
  remove: () => Promise<void>
}

/** A personal theme: statements are dropped on it, and it shows those that it has. */
export function PetRow(props: PetRowProps) {
  const { board, work, pet, before, after } = props
  const { id, name } = pet
  // The board holds a single id, so opening one row closes the other. Pressing the open row's
  // button sets the empty id, which closes it.
  const isOpen = useBoard(board, ({ openPet }) => openPet === id)
  const isBlocked = useIsBlocked(board)
  const statements = useMemo(
    () => work.statements.filter((one) => one.pet === name),
    [work.statements, name],
  )
  const passages = useMemo(() => otherPassages(work, name, statements), [work, name, statements])
  // A drag with `theme` carries another theme: dropping A on the row of B calls `reorder` with A
  // and B, just as the arrows do with a neighbour's id. Without `theme` it carries statements,
  // which are moved to this theme's name.
  const drop = useBoardDrop(board, (drag) => {
    if (drag.theme === undefined) void moveTo(board, drag.expected, name)
    else reorder(board, drag.theme, id)
  })
  // Without passages the second entry is `false` and is filtered out, so the description is the
  // count of statements alone, with no space left over.
  const counts = [
    countOf(statements.length, 'statement'),
    passages.length > 0 && `+${countOf(passages.length, 'passage')}`,
  ]
    .filter(Boolean)
    .join(' ')
  return (
    <li
      aria-label={`Theme: ${name}`}
      data-pet-id={id}
      data-open={isOpen || undefined}
      className={styles.row}
      {...drop}
    >
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the buttons beside do the same. */}
      <header
        draggable={!isBlocked}
        className={styles.head}
        onDragStart={({ dataTransfer }) => {
          // Drag data can only be written while the drag starts. The theme's id is what the
          // receiving row finds in `drag.theme` and tells this drag from one of statements.
          dataTransfer.setData(BOARD_DRAG, printBoardDrag(placeOf(board), { theme: id }))
          dataTransfer.effectAllowed = 'move'
          nameCarried(dataTransfer, name)
        }}
      >
        <button
          type="button"
          data-pet-disclosure=""
          aria-label={name}
          aria-description={counts}
          aria-expanded={isOpen}
          className={styles.name}
          onClick={() => board.openPet(isOpen ? '' : id)}
        >
          <Icon name={isOpen ? 'chevronDown' : 'chevronRight'} />
          <strong title={name} className={text.twoLines}>
            {name}
          </strong>
          <span>{counts}</span>
        </button>
        <button
          type="button"
          aria-label={`Move ${name} earlier`}
          disabled={isBlocked}
          aria-disabled={!before}
          className={buttons.icon}
          onClick={() => before && reorder(board, id, before)}
        >
          ↑
        </button>
        <button
          type="button"
          aria-label={`Move ${name} later`}
          disabled={isBlocked}
          aria-disabled={!after}
          className={buttons.icon}
          onClick={() => after && reorder(board, id, after)}
        >
          ↓
        </button>
      </header>
      {isOpen && <OpenPet {...props} statements={statements} passages={passages} />}
    </li>
  )
}

/** What is linked with a theme beside its statements. */
function otherPassages(
  { passages }: CaseWork,
  name: string,
  statements: readonly CaseStatement[],
): Annotation[] {
  const isStated = ({ line_number, quote }: Annotation) =>
    statements.some((one) => one.line === line_number && one.quote === quote)
  // Experiential notes and passages already quoted by one of the statements are left out, so that
  // the row does not list or count the same material twice.
  return passages.filter(
    (passage) => passage.pet === name && passage.note_kind !== 'experiential' && !isStated(passage),
  )
}

interface OpenPetProps extends PetRowProps {
  /**
   * Taken from the row and not worked out again, so that the head's counts and the lists agree.
   */
  statements: readonly CaseStatement[]
  passages: readonly Annotation[]
}

function OpenPet({ board, work, pet, remove, statements, passages }: OpenPetProps) {
  // The list is keyed by `id`, but "Theme details" selects the theme on the desk by `name`.
  const { id, name, summary } = pet
  const { desk, open, showSource } = work
  const hasTicked = useBoard(board, ({ ticked }) => Object.keys(ticked).length > 0)
  const isBlocked = useIsBlocked(board)
  // Puts a linked passage into the shape of a statement, so that `showSource` can lead to it in
  // the same way.
  function showPassage(passage: Annotation) {
    // The passage's id is renamed because `id` already stands for the theme here. It serves as
    // both key and annotation id.
    const { id: key, note_text, line_number, quote, quote_start, quote_end } = passage
    // May find no turn. The segment id is then empty and the passage's own line number is used;
    // otherwise the turn's line number comes first.
    const turn = turnFinder(open.words.segments)(passage)
    showSource({
      ...{ key, annotation_id: key, text: note_text || 'Linked passage', pet: name },
      ...{ segment_id: turn?.id ?? '', line: turn?.line_number ?? line_number },
      ...{ quote, quote_start, quote_end },
    })
  }
  return (
    <div className={styles.open}>
      <div className={styles.tools}>
        <p>
          {hasTicked
            ? 'Drop your selection here, or use Move to.'
            : 'Drop statements here to add them.'}
        </p>
        <div className={styles.ways}>
          <button
            type="button"
            disabled={isBlocked}
            className={buttons.quiet}
            onClick={() => desk.select({ kind: 'pet', id: name })}
          >
            Theme details
          </button>
          <button
            type="button"
            aria-label={`Delete personal theme: ${name}`}
            disabled={isBlocked}
            title="Delete personal theme"
            className={buttons.icon}
            onClick={() => void remove()}
          >
            <Icon name="trash" size={14} />
          </button>
        </div>
      </div>
      {summary && (
        <p title={summary} className={styles.summary}>
          {summary}
        </p>
      )}
      <div>
        <StatementList key={id} board={board} work={work} statements={statements} />
      </div>
      {passages.length > 0 && (
        <>
          <h3>Linked passages</h3>
          <ul>
            {passages.map((passage) => (
              <li key={passage.id}>
                <SourceQuote
                  quote={passage.quote}
                  lang={languageOf(passage)}
                  detail={`Linked passage · line ${passage.line_number}`}
                  onClick={() => showPassage(passage)}
                />
              </li>
            ))}
          </ul>
        </>
      )}
      {statements.length + passages.length === 0 && (
        <p className={styles.none}>
          Select statements on the left, use their Add button, or drag them into this personal
          theme.
        </p>
      )}
    </div>
  )
}
