import { useState } from 'react'
import { useNavigate } from 'react-router'
import type { ProjectMeta } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import { textPrompt } from '../frame/dialogs/textPrompt'
import { useSlowRequest } from '../frame/useSlowRequest'
import { copyProject } from '../projects/useDuplicateProject'

/** What can be done with a whole study from its own page. */
export function useProjectActions(
  reload: () => Promise<void>,
  onError: (sentence: string) => void,
) {
  const [isCopying, setCopying] = useState(false)
  const navigate = useNavigate()
  const { ask, isHere } = useSlowRequest(({ failure }) => onError(failure))

  async function rename({ id, title }: ProjectMeta) {
    const typed = (await textPrompt('Project name', title))?.trim()
    if (!typed) return
    const renamed = ask(api.project.rename(id, typed), 'The project could not be renamed.')
    // The title stands at once; its copies in a hundred interviews take some seconds.
    void reload()
    await renamed
  }

  async function duplicate({ id }: ProjectMeta) {
    setCopying(true)
    const copy = await ask(copyProject(id), 'The project could not be duplicated.')
    setCopying(false)
    // Nobody is called away from what they are doing by now.
    if (copy && isHere()) navigate(`/projects/${copy.id}`)
  }

  return { rename, duplicate, isCopying }
}
