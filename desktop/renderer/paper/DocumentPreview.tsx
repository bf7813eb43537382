import { useRef } from 'react'
import type { DocumentRequest } from '../../shared/paper/paper'
import { useSeen } from '../frame/useSeen'
import type { PaperStyle } from './document/documentModel'
import { PaperPreview, type PaperPreviewProps } from './PaperPreview'
import { usePaperDocument } from './usePaperDocument'

interface DocumentPreviewProps extends Omit<PaperPreviewProps, 'state'> {
  projectId: string
  request: DocumentRequest | undefined
  style: PaperStyle
}

/** The first pages of a document as they would be printed now. Nothing is asked for until somebody comes near. */
export function DocumentPreview({ projectId, request, style, ...preview }: DocumentPreviewProps) {
  const box = useRef<HTMLDivElement>(null)
  const isSeen = useSeen(box, '240px 0px')
  const state = usePaperDocument(projectId, isSeen ? request : undefined, style, box)
  return (
    <div ref={box}>
      <PaperPreview state={state} {...preview} />
    </div>
  )
}
