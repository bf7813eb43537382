import { TEXT_ONLY } from '../audio/textOnlyWords'
import { Notice } from '../frame/controls/Notice'
import text from '../frame/controls/text.module.css'

/** Why there is no player. Only a recording that should be there is worth a warning. */
export const NoSound = ({ isTextOnly }: { isTextOnly: boolean }) =>
  isTextOnly ? (
    <p className={text.small}>{TEXT_ONLY}</p>
  ) : (
    <Notice tone="warn">
      Audio playback is unavailable for this transcript (the audio file could not be found or read).
    </Notice>
  )
