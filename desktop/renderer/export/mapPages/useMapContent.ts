import { useEffect, useState } from 'react'
import type { ProblemReply } from '../../../bridge/replies'
import type { MapPaperSource, MapRequest } from '../../../shared/paper/paper'
import { friendlyError } from '../../frame/errorWords'
import { useKeptEqual } from '../../frame/useKeptEqual'
import { readMap } from '../../paper/cards/sendMap'

type Content = MapPaperSource | ProblemReply

/** What a map has to print; none while it is being read. Nothing of another map, or with other names, is shown meanwhile. */
export function useMapContent(projectId: string, request: MapRequest): Content | undefined {
  const asked = useKeptEqual({ projectId, request })
  const [answer, setAnswer] = useState<{ asked: object; content: Content }>()
  useEffect(() => {
    let isWanted = true
    const take = (content: Content) => {
      if (isWanted) setAnswer({ asked, content })
    }
    readMap(asked.projectId, asked.request).then(take, (failure) =>
      take({ problem: friendlyError(failure) }),
    )
    return () => {
      isWanted = false
    }
  }, [asked])
  return answer?.asked === asked ? answer.content : undefined
}
