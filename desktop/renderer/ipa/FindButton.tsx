import buttons from '../frame/controls/buttons.module.css'
import type { StudioDesk } from './StudioDesk'

/** Opens the search of the interview, from the head above its page or table. */
export const FindButton = ({ desk }: { desk: StudioDesk }) => (
  <button
    type="button"
    aria-label="Find in this interview"
    title="Find in this interview (⌘F)"
    className={buttons.quiet}
    onClick={() => desk.find()}
  >
    Find
  </button>
)
