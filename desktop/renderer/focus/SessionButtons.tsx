import buttons from '../frame/controls/buttons.module.css'
import { cancelSession, pauseSession, resumeSession } from './focusSession'
import { changeHarvest } from './useFocusHarvest'

/** What can be done with the session that is on. */
export const SessionButtons = ({ isPaused }: { isPaused: boolean }) => (
  <>
    <button
      type="button"
      className={isPaused ? buttons.primary : buttons.button}
      onClick={() => changeHarvest(isPaused ? resumeSession : pauseSession)}
    >
      {isPaused ? 'Resume' : 'Pause'}
    </button>
    <button type="button" className={buttons.quiet} onClick={() => changeHarvest(cancelSession)}>
      End session
    </button>
  </>
)
