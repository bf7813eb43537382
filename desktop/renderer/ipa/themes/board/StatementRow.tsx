import { type DragEvent, memo } from 'react'
import type { CaseStatement } from '../../../../shared/ipa/caseStatements'
import { SourceQuote } from '../../../coding/SourceQuote'
import buttons from '../../../frame/controls/buttons.module.css'
import { Icon } from '../../../frame/controls/Icon'
import { nameCarried } from '../../../frame/drags/DragPreview'
import { recordIn } from '../../../study/recordIn'
import { openMenuUnder } from '../../openMenu'
import { moveTo, seenLinks, statementMenu } from './boardActions'
import { BOARD_DRAG, printBoardDrag } from './boardDrag'
import styles from './StatementRow.module.css'
import { type BoardParts, isLoose, useBoard, useIsBlocked } from './ThemeBoard'
import { placeOf } from './useBoardDrop'

interface StatementRowProps extends BoardParts {
  statement: CaseStatement
  /** It stands among all statements, not under its theme. */
  isInInbox?: boolean
}

/** A statement to be sorted: ticked, dragged or sent to a theme, and read again in its interview. */
export const StatementRow = memo(function StatementRow(props: StatementRowProps) {
  const { board, work, statement, isInInbox } = props
  const { key, text, quote, line, pet } = statement
  const { participant, open, showSource } = work
  const isPlaced = !isLoose(work, statement)
  const isTicked = useBoard(board, ({ ticked }) => key in ticked)
  const showsQuotes = useBoard(board, (state) => state.showsQuotes)
  const isBlocked = useIsBlocked(board)

  function tick(isChosen: boolean) {
    const { [key]: _, ...others } = board.get().ticked
    board.set({ ticked: isChosen ? { ...others, [key]: pet } : others })
  }
  function drag({ dataTransfer }: DragEvent) {
    const { ticked } = board.get()
    const keys = isTicked ? Object.keys(ticked) : [key]
    const expected = seenLinks(board, keys, ticked)
    dataTransfer.setData(BOARD_DRAG, printBoardDrag(placeOf(board), { keys, expected }))
    dataTransfer.effectAllowed = 'move'
    nameCarried(dataTransfer, text, keys.length)
  }
  return (
    <li
      draggable={!isBlocked}
      data-ticked={isTicked || undefined}
      className={styles.row}
      onDragStart={drag}
    >
      <input
        type="checkbox"
        aria-label={`Select statement: ${text}`}
        disabled={isBlocked}
        checked={isTicked}
        onChange={({ target }) => tick(target.checked)}
      />
      <button
        type="button"
        aria-description="Read source"
        className={styles.text}
        onClick={() => showSource(statement)}
      >
        {text}
      </button>
      <Actions {...props} isBlocked={isBlocked} />
      {showsQuotes && (
        <SourceQuote
          quote={quote}
          lang={open.meta.language || undefined}
          detail={`${participant} · source passage ${line}. Open words and audio.`}
          className={styles.quote}
          onClick={() => showSource(statement)}
        />
      )}
      {isInInbox && (
        <p
          title={isPlaced ? `Personal experiential theme: ${pet}` : undefined}
          className={styles.theme}
        >
          {isPlaced ? pet : 'Drag to a personal theme'}
        </p>
      )}
    </li>
  )
})

function Actions(props: StatementRowProps & { isBlocked: boolean }) {
  const { board, work, statement, isInInbox, isBlocked } = props
  const { key, text, pet } = statement
  const { desk, open, pets, showSource } = work
  const openId = useBoard(board, ({ openPet }) => openPet)
  const target = isInInbox && isLoose(work, statement) ? recordIn(pets, openId) : undefined
  return (
    <div className={styles.actions}>
      {open.src && (
        <button
          type="button"
          aria-label={`Play source: ${text}`}
          title="Read and play source"
          className={buttons.icon}
          onClick={() => showSource(statement, true)}
        >
          <Icon name="play" size={14} />
        </button>
      )}
      {target && (
        <button
          type="button"
          aria-label={`Add statement to ${target.name}`}
          title={`Add to ${target.name}`}
          disabled={isBlocked}
          className={buttons.quiet}
          onClick={() => void moveTo(board, { [key]: pet }, target.name)}
        >
          <Icon name="plus" size={14} />
          Add
        </button>
      )}
      <button
        type="button"
        data-moves-statement=""
        aria-label={`Move statement: ${text}`}
        title="Move this statement"
        disabled={isBlocked}
        className={buttons.icon}
        onClick={({ currentTarget }) =>
          openMenuUnder(
            desk,
            currentTarget,
            'Move…',
            statementMenu(board, statement, currentTarget),
          )
        }
      >
        <Icon name="more" size={18} />
      </button>
    </div>
  )
}
