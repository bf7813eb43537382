import { useState } from 'react'
import { useNavigate } from 'react-router'
import type { ProjectMeta } from '../../shared/study/projectRecords'
import { useSlowRequest } from '../frame/useSlowRequest'
import { askForTitle } from '../projects/askForTitle'
import { copyProject } from '../projects/useDuplicateProject'

/** What can be done with a whole study from its own page. */
export function useProjectActions(
  reload: () => Promise<void>,
  onError: (sentence: string) => void,
) {
  const [isCopying, setCopying] = useState(false)
  const navigate = useNavigate()
  const { ask, isHere } = useSlowRequest(({ failure }) => onError(failure))

  const rename = (project: ProjectMeta) => askForTitle('Project name', project, reload)

  async function duplicate({ id }: ProjectMeta) {
    onError('')
    setCopying(true)
    const copy = await ask(copyProject(id), 'The project could not be duplicated.')
    setCopying(false)
    // Nobody is called away from what they are doing by now.
    if (copy && isHere()) navigate(`/projects/${copy.id}`)
  }

  return { rename, duplicate, isCopying }
}
