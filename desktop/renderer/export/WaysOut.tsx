import { useCallback, useEffect, useEffectEvent, useMemo, useState } from 'react'
import { useNavigate, useParams } from 'react-router'
import type { FailureFacts } from '../../bridge/messages'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { useOpenSource } from '../coding/useOpenSource'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { friendlyError } from '../frame/errorWords'
import { WaysTo } from '../studio/WaysTo'
import { recordIn } from '../study/recordIn'
import { useAnnotations, useProject } from '../study/useStored'

interface WaysOutProps extends FailureFacts {
  /** Nothing that is known of is in the way any more. */
  onMended?: () => void
}

/** To what has to be mended before a document can be made. */
export const WaysOut = ({ extractId, ways, onMended = () => {} }: WaysOutProps) =>
  extractId ? (
    <ReviewQuotation key={extractId} extractId={extractId} onMended={onMended} />
  ) : (
    ways && <WaysTo ways={ways} />
  )

type QuotationProps = Required<Pick<WaysOutProps, 'onMended'>> & { extractId: string }

/** Leads from a refused export to the quotation that is in its way, where its link can be mended. */
function ReviewQuotation(props: QuotationProps) {
  const { projectId = '' } = useParams()
  const project = useProject(projectId).value
  return project && <SourceButton project={project} {...props} />
}

function SourceButton(props: QuotationProps & { project: ProjectDetail }) {
  const { project, extractId } = props
  const navigate = useNavigate()
  const [isMended, setMended] = useState(false)
  // Workspaces read themselves again once the researcher goes back to them.
  const controller = useMemo(() => ({ refresh: async () => setMended(true) }), [])
  const [error, setError] = useState<string>()
  const extract = recordIn(useAnnotations(project.id).value, extractId)
  const fail = useCallback((failure: unknown) => setError(friendlyError(failure)), [])
  const { openSource, dialog } = useOpenSource(project, { fail, controller }, (id) =>
    navigate(`/projects/${project.id}/transcript/${id}`),
  )
  const isOpen = dialog !== undefined
  const tellMended = useEffectEvent(props.onMended)
  useEffect(() => {
    if (!isMended || isOpen) return
    // The focus comes back to this button first, and goes on from there.
    const timer = setTimeout(() => tellMended())
    return () => clearTimeout(timer)
  }, [isMended, isOpen])

  if (!extract) return null
  return (
    <>
      <button
        type="button"
        className={buttons.button}
        onClick={() => openSource(extract, { autoPlay: false })}
      >
        Open source context
      </button>
      <Failure error={error} />
      {dialog}
    </>
  )
}
