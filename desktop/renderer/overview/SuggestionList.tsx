/*
 * Draws the suggested steps as a list, each with a tick, a link to the page where it is done, and
 * buttons to accept or dismiss it. It keeps no state: every click hands the whole step to a
 * callback from useSuggestions, and the list changes when new props arrive.
 */
import { Link } from 'react-router'
import { Tick } from '../frame/controls/Tick'
import { firstClick } from '../frame/firstClick'
import styles from './ProjectTodo.module.css'
import type { useSuggestions } from './useSuggestions'

/**
 * Picked from the hook's return type, so that a change to the hook's signatures shows up here as a
 * type error.
 */
type SuggestionListProps = Pick<
  ReturnType<typeof useSuggestions>,
  'shown' | 'isTicked' | 'tick' | 'accept' | 'dismiss'
>

export const SuggestionList = ({ shown, isTicked, tick, accept, dismiss }: SuggestionListProps) => (
  <ul>
    {shown.map((step) => (
      <li key={step.key} className={styles.step}>
        <Tick label={step.text} checked={isTicked(step)} onClick={() => tick(step)} />
        <div className={styles.words}>
          <Link to={step.to} title={step.text} className={styles.suggestion}>
            {step.text}
          </Link>
          <span className={styles.answers}>
            <button
              type="button"
              className={styles.answer}
              onClick={firstClick(() => accept(step))}
            >
              Accept
            </button>
            <button
              type="button"
              className={styles.answer}
              onClick={firstClick(() => dismiss(step))}
            >
              Dismiss
            </button>
          </span>
        </div>
      </li>
    ))}
  </ul>
)
