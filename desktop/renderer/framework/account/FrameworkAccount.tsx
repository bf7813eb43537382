import { useRef } from 'react'
import { useSearchParams } from 'react-router'
import type { CellPlace, FrameworkFinding } from '../../../shared/framework/frameworkState'
import type { DrawPassage } from '../../coding/usePassages'
import { TopControl } from '../../frame/controls/TopControl'
import { useFocusSoon } from '../../frame/useFocusSoon'
import { useKept } from '../../frame/useKept'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import account from '../../studio/findings/account.module.css'
import { FindingsOutline } from '../../studio/findings/FindingsOutline'
import { ReviewSections } from '../../studio/ReviewSections'
import { useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import type { FrameworkHost } from '../FrameworkHost'
import { FindingPage } from './FindingPage'
import { FindingQuotations } from './FindingQuotations'
import styles from './FrameworkAccount.module.css'
import { addFinding } from './findingChanges'
import { Introduction } from './Introduction'

interface FrameworkAccountProps {
  host: FrameworkHost
  passage: DrawPassage
  onCell: (place: CellPlace) => void
  onCompare: (categoryId: string) => void
}

/** The account across cases and categories: an introduction, then findings with what they rest on. */
export function FrameworkAccount(props: FrameworkAccountProps) {
  const { host, passage } = props
  const { road, project } = host
  const sections = useDraft(road.controller, (draft) => draft.findingsSections) ?? NONE
  const [address] = useSearchParams()
  const [kept, show] = useKept(
    `kw-framework-finding-${project.id}`,
    (left) => address.get('finding') || left || (sections[0]?.id ?? ''),
  )
  const finding = recordIn(sections, kept)
  const shown = finding?.id ?? ''
  const pane = useRef<HTMLDivElement>(null)
  const steady = useSteadyFocus<HTMLDivElement>('first')
  const focusSoon = useFocusSoon()

  function add() {
    const id = crypto.randomUUID()
    addFinding(road, id)
    show(id)
    focusSoon(() => pane.current?.querySelector('input'))
  }

  return (
    <div data-fills="" className={`${account.account} ${styles.account}`} {...steady}>
      <FindingsOutline
        {...{ sections, shown }}
        unnamed="Untitled finding"
        addLabel="Add finding"
        onShow={show}
        onAdd={add}
      />
      <section aria-label="Framework interpretative writing" className={account.writing}>
        <div ref={pane} key={shown} className={account.scroller}>
          <ReviewSections scroller={pane} watch={shown} />
          <div className={account.page}>
            {finding ? (
              <FindingPage {...props} finding={finding} isFirst={finding === sections[0]} />
            ) : (
              <Introduction {...props} />
            )}
          </div>
          <TopControl />
        </div>
      </section>
      {finding && (
        <FindingQuotations
          key={shown}
          {...{ road, passage }}
          findingId={shown}
          evidenceIds={finding.evidenceIds}
        />
      )}
    </div>
  )
}

const NONE: readonly FrameworkFinding[] = []
