import { DoneSeal } from '../frame/controls/DoneSeal'
import styles from './DoneMark.module.css'
import { DONE_WORDS } from './doneMarks'

interface DoneWordProps {
  seal?: boolean
  /** Just said: the seal comes down once. */
  pressed?: boolean
}

/** Follows the name of an interview that is done. */
export const DoneWord = ({ seal = false, pressed = false }: DoneWordProps) => (
  <span data-kw-done-word="" className={styles.word}>
    {seal && <DoneSeal pressed={pressed} />}
    {DONE_WORDS.word}
  </span>
)

/** Stands before the menu action that says the mark, or takes it back. */
export const DoneMenuSeal = ({ done }: { done: boolean }) => (
  <DoneSeal size="menu" hollow={done} className={styles.inMenu} />
)
