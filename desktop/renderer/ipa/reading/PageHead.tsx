import { type RefObject, useState } from 'react'
import { useNavigate } from 'react-router'
import buttons from '../../frame/controls/buttons.module.css'
import { Toggles } from '../../frame/controls/Toggles'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { useStudyContext } from '../../study/useStored'
import type { ReadingTypography } from '../../transcript/ReadingTypographyRows'
import { FindButton } from '../FindButton'
import { FocusHeader, type FocusHeaderHandle } from '../FocusHeader'
import { FoldedInterview, InterviewTitle } from '../InterviewTitle'
import { useDesk } from '../StudioDesk'
import { isFolded } from '../StudioState'
import { ThemeBrowser } from '../table/ViewTools'
import type { OpenInterview } from '../useInterview'
import { usePage } from './Page'
import styles from './PageHead.module.css'
import type { PageLook } from './PageLook'
import { PageStatus } from './PageStatus'
import { PageViewMenu } from './PageViewMenu'
import type { Lens } from './pageChoices'

const LENSES: Record<Lens, string> = { reflect: 'Read & reflect', annotate: 'Annotate' }

interface PageHeadProps {
  open: OpenInterview
  look: PageLook
  typography: ReadingTypography
  /** What scrolls under it. */
  area: RefObject<HTMLElement | null>
  header: RefObject<FocusHeaderHandle | null>
}

/** Above the page: whose words these are, the question that they are read with, and how. */
export function PageHead({ open, look, typography, area, header }: PageHeadProps) {
  const { page } = look
  const { desk } = page
  const { lens, isFocused } = usePage(page, (state) => state)
  const folded = useDesk(desk, isFolded)
  const [isMenuOpen, setMenuOpen] = useState(false)
  // What is held back or lit is told only until it is let go.
  const steady = useSteadyFocus<HTMLDivElement>()
  return (
    <FocusHeader
      ref={header}
      collapsed={folded && !isFocused}
      keepRevealed={isMenuOpen}
      scroller={area}
      summary={<FoldedInterview desk={desk} open={open} />}
    >
      <div data-ipa-head="" className={styles.room}>
        <div {...steady} className={styles.head}>
          <div className={styles.who}>
            <InterviewTitle desk={desk} open={open} />
          </div>
          <Question projectId={desk.project.id} />
          <div className={styles.tools}>
            <Toggles
              label="Reading mode"
              names={LENSES}
              value={lens}
              onChoose={(chosen) => {
                desk.ownWay.take()
                page.chooseLens(chosen)
              }}
            />
            <button
              type="button"
              aria-pressed={isFocused}
              className={buttons.quiet}
              onClick={() => page.focus(!isFocused)}
            >
              {isFocused ? 'Exit focus' : 'Focus'}
            </button>
            <FindButton desk={desk} />
            <ThemeBrowser {...{ desk, look, typography }} onMenu={setMenuOpen} hasHues />
            <PageViewMenu
              page={page}
              typography={typography}
              hasSound={look.src !== undefined}
              onOpenChange={setMenuOpen}
            />
          </div>
          <PageStatus look={look} open={open} />
        </div>
      </div>
    </FocusHeader>
  )
}

/** What the interview is read for. */
function Question({ projectId }: { projectId: string }) {
  const navigate = useNavigate()
  const context = useStudyContext(projectId).value
  if (!context) return null
  const question = context.research_question.trim()
  return question ? (
    <p title={question} className={styles.question}>
      {question}
    </p>
  ) : (
    <button
      type="button"
      className={`${buttons.quiet} ${styles.question}`}
      onClick={() => navigate(`/projects/${projectId}/context`)}
    >
      Add your research question
    </button>
  )
}
