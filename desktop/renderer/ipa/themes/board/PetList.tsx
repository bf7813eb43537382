/*
 * Shows the personal themes in the order kept on the board, with the form for a new one above them
 * while `building` is set. A theme is begun by the button in the head, from the ticked statements,
 * or by dropping statements on it. Creating, cancelling and deleting each remove the element that
 * was in use, so each of them says where the focus goes next.
 */
import { type RefObject, useRef } from 'react'
import { countOf } from '../../../../shared/plain/countOf'
import buttons from '../../../frame/controls/buttons.module.css'
import { EmptyState } from '../../../frame/controls/EmptyState'
import { Icon } from '../../../frame/controls/Icon'
import { useFocusSoon } from '../../../frame/useFocusSoon'
import { BuildPet } from '../linking/BuildPet'
import styles from './Board.module.css'
import { removePet, showNewPet, startPet } from './boardActions'
import { PetRow } from './PetRow'
import { inOrder } from './petOrder'
import { type BoardParts, type ThemeBoard, useBoard, useIsBlocked } from './ThemeBoard'
import { useBoardDrop } from './useBoardDrop'

/** The personal themes of an interview, one of them open, and the form for a new one. */
export function PetList({ board, work }: BoardParts) {
  const { desk, open, participant, pets, statements } = work
  // The rows learn their neighbours from the list in this order. For A, B, C the row of B gets A
  // as `before` and C as `after`, while A has no `before` and C no `after`.
  const order = useBoard(board, (state) => state.order)
  // Undefined while no form is open; otherwise it is what the form starts with. It also holds back
  // the hint for an empty list.
  const building = useBoard(board, (state) => state.building)
  const ticked = useBoard(board, (state) => state.ticked)
  const focusSoon = useFocusSoon()
  // Handed to `NewPet`, which attaches it to its button, so that the focus can return there after
  // cancelling or deleting.
  const begin = useRef<HTMLButtonElement>(null)
  const hasTicked = Object.keys(ticked).length > 0
  return (
    <section aria-label="Personal experiential themes" className={styles.pane}>
      <header className={styles.head}>
        <h2>Personal themes</h2>
        <p>
          {pets.length > 0
            ? `${countOf(pets.length, 'personal theme')} · choose one to review its statements`
            : 'Name a connection, then develop it with statements'}
        </p>
        <NewPet board={board} button={begin} />
      </header>
      <div className={styles.list}>
        {building && (
          <BuildPet
            desk={desk}
            transcriptId={open.meta.id}
            participant={participant}
            statements={statements}
            initial={building}
            choice="folded"
            created={(pet) => {
              showNewPet(board, pet)
              // Passed as a function, because the row of the new theme is drawn only after this
              // handler has run and cannot be found yet.
              focusSoon(() => disclosureOf(pet.id))
            }}
            cancel={() => {
              // Closes the form, and with it goes the cancel button that had the focus.
              board.set({ building: undefined })
              focusSoon(() => begin.current)
            }}
          />
        )}
        {pets.length === 0 && !building && (
          <EmptyState
            picture={<Icon name="group" size={24} />}
            title="Your first personal theme starts here"
          >
            {hasTicked
              ? 'Choose New personal theme to name the connection between your selected statements.'
              : 'Select related statements, then choose New personal theme. You can also drop a statement onto New personal theme.'}
          </EmptyState>
        )}
        <ul>
          {inOrder(pets, order).map((pet, place, all) => (
            <PetRow
              key={pet.id}
              board={board}
              work={work}
              pet={pet}
              before={all[place - 1]?.id}
              after={all[place + 1]?.id}
              remove={async () => {
                // Whoever has gone on meanwhile keeps the focus.
                if ((await removePet(board, pet)) && document.activeElement === document.body) {
                  // Reached only if `removePet` gave a truthy answer and the focus fell to the
                  // body, as it does when the focused button leaves the page with its row. The
                  // list is kept from scrolling up to the button.
                  focusSoon(() => begin.current, { preventScroll: true })
                }
              }}
            />
          ))}
        </ul>
      </div>
    </section>
  )
}

/** The button that opens a personal theme on the board. */
export const disclosureOf = (petId: string) =>
  document.querySelector<HTMLElement>(`[data-pet-id="${CSS.escape(petId)}"] [data-pet-disclosure]`)

interface NewPetProps {
  board: ThemeBoard
  /**
   * Belongs to `PetList`, which focuses the button through it.
   */
  button: RefObject<HTMLButtonElement | null>
}

/** Begins a theme with what is ticked, or with what is dropped here. */
function NewPet({ board, button }: NewPetProps) {
  const ticked = useBoard(board, (state) => state.ticked)
  const isBlocked = useIsBlocked(board)
  // Zero is allowed: the button then starts a theme with an empty selection and is shown without a
  // number and in the plain style.
  const count = Object.keys(ticked).length
  // Takes only drags of statements, those without `theme`; a theme dropped here does nothing.
  // `drag.expected` takes the place that the ticks have in a click on the button.
  const drop = useBoardDrop(
    board,
    (drag) => drag.theme === undefined && startPet(board, drag.expected),
  )
  return (
    <div className={styles.newPet} {...drop}>
      <button
        ref={button}
        type="button"
        aria-label={count > 0 ? 'Build personal theme from selection' : 'New personal theme'}
        title={
          count > 0
            ? `Create a personal theme with ${countOf(count, 'selected statement')}`
            : 'Create a personal theme, or drop statements here'
        }
        disabled={isBlocked}
        className={count > 0 ? buttons.primary : buttons.button}
        onClick={() => startPet(board, ticked)}
      >
        <Icon name="plus" size={14} />
        New personal theme
        {count > 0 && <span>{count}</span>}
      </button>
    </div>
  )
}
