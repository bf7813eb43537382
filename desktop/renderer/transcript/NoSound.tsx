import { TEXT_ONLY } from '../audio/textOnlyWords'
import { Notice } from '../frame/controls/Notice'
import text from '../frame/controls/text.module.css'
import { ReadState } from '../study/ReadState'
import { useProject } from '../study/useStored'

interface NoSoundProps {
  projectId: string
  isTextOnly: boolean
}

/** Why there is no player. Only a recording that should be there is worth a warning. */
export function NoSound({ projectId, isTextOnly }: NoSoundProps) {
  const study = useProject(projectId)
  if (isTextOnly) return <p className={text.small}>{TEXT_ONLY}</p>
  // The study tells which recording it is.
  if (study.error) return <ReadState of={[study]} waiting="" />
  return (
    <Notice tone="warn">
      Audio playback is unavailable for this transcript (the audio file could not be found or read).
    </Notice>
  )
}
