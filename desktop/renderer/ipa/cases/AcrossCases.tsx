import { type ReactNode, useState } from 'react'
import text from '../../frame/controls/text.module.css'
import { Waiting } from '../../frame/controls/Waiting'
import { PageWithDetails } from '../PageWithDetails'
import type { StudioDesk } from '../StudioDesk'
import type { CrossCaseEvidence } from './evidence/crossCaseEvidence'
import { useCrossCase } from './useCrossCase'

interface AcrossCasesProps {
  desk: StudioDesk
  children: (model: CrossCaseEvidence) => ReactNode
}

/** For a screen of all interviews: it is drawn once their themes are there. */
export function AcrossCases({ desk, children }: AcrossCasesProps) {
  const model = useCrossCase(desk)
  const [hasPanel, setPanel] = useState(false)
  if (!model) return <Waiting>Opening themes…</Waiting>
  return (
    <PageWithDetails
      isWide
      panel="Reflections"
      isOpen={hasPanel}
      onOpen={setPanel}
      details={
        <>
          <h2>Across cases</h2>
          <p className={text.quiet}>
            Select a theme or contribution to read its evidence. Your reflexive diary remains
            available from the sidebar.
          </p>
        </>
      }
    >
      {children(model)}
    </PageWithDetails>
  )
}
