import type { AnalyticMethod, AnalyticState } from '../../shared/analytic/analyticState'
import { countOf } from '../../shared/plain/countOf'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { StudioHome } from '../studio/StudioHome'
import { useDraft } from '../studio/useWorkspace'
import type { WorkspaceController } from '../studio/WorkspaceController'
import { useAnnotations, useCodes, useStudyContext } from '../study/useStored'
import { markedPassages } from './narrative/markedPassages'
import type { RecentPlace } from './recentPlace'
import { isPhase, PHASES, type Phase } from './stages'

interface Card {
  stage: Phase
  title: string
  sentence: string
}

const INTRODUCTIONS: Record<AnalyticMethod, string> = {
  grounded_theory:
    'Coding, comparing, memo writing and writing up inform one another. Return to any of them as your categories develop.',
  narrative:
    'Reading, arranging episodes, interpreting and writing up inform one another. Return to any of them as your accounts develop.',
  content_analysis:
    'Coding, developing categories, reviewing units and writing up inform one another. Return to any of them as your categories develop.',
}

const CODING: Card = {
  stage: 'read',
  title: 'Read and code',
  sentence: 'Work through an interview, coding as meanings emerge.',
}

const CARDS: Record<AnalyticMethod, readonly Card[]> = {
  grounded_theory: [
    CODING,
    {
      stage: 'organise',
      title: 'Develop categories',
      sentence: 'Gather codes into categories with their properties and dimensions.',
    },
    {
      stage: 'write',
      title: 'Write and export',
      sentence: 'Draw categories, comparisons and memos into an account.',
    },
  ],
  narrative: [
    {
      stage: 'read',
      title: 'Read the account',
      sentence: 'Work through an interview, marking the passages you will build episodes from.',
    },
    {
      stage: 'organise',
      title: 'Accounts and episodes',
      sentence: 'Arrange episodes within an account, each keeping the passages it draws on.',
    },
    {
      stage: 'write',
      title: 'Write and export',
      sentence: 'Draw accounts, episodes and comparisons into your writing.',
    },
  ],
  content_analysis: [
    CODING,
    {
      stage: 'organise',
      title: 'Develop categories',
      sentence: 'Gather codes into categories with their definition, include and exclude rules.',
    },
    {
      stage: 'explore',
      title: 'Review units',
      sentence: 'Decide each unit against your rules, and keep the decision with its source.',
    },
  ],
}

interface AnalyticHomeProps {
  project: ProjectDetail
  controller: WorkspaceController<AnalyticState>
  recent: RecentPlace | undefined
  onContinue: (recent: RecentPlace) => void
  onOpen: (stage: Phase) => void
}

/** What the study has come to, and the ways back into it. */
export function AnalyticHome(props: AnalyticHomeProps) {
  const { project, controller, recent, onContinue, onOpen } = props
  const method = project.method_type as AnalyticMethod
  const question = useStudyContext(project.id).value?.research_question
  const counts = useCounts(project, controller)
  const place = usePlaceName(project, controller, recent)
  return (
    <StudioHome
      introduction={INTRODUCTIONS[method]}
      question={question}
      goOn={
        recent && place
          ? { label: `Continue: ${place}`, onClick: () => onContinue(recent) }
          : undefined
      }
      ways={CARDS[method].map(({ stage, ...card }) => ({
        ...card,
        id: stage,
        count: counts[stage],
        open: () => onOpen(stage),
      }))}
    />
  )
}

function useCounts(
  { id, transcripts, method_type }: ProjectDetail,
  controller: WorkspaceController<AnalyticState>,
): Partial<Record<Phase, string>> {
  const codes = useCodes(id).value ?? []
  const passages = useAnnotations(id).value ?? []
  const { accounts, categories, units } = useDraft(controller, (draft) => draft)
  const isNarrative = method_type === 'narrative'
  const inUse = (items: readonly { archived?: boolean }[]) =>
    items.filter(({ archived }) => !archived).length
  return {
    read: countOf(transcripts.length, 'interview'),
    organise: isNarrative
      ? countOf(markedPassages(passages, accounts).length, 'marked passage')
      : countOf(codes.length, 'code'),
    explore: countOf(
      Object.values(units).filter(({ reviewed }) => reviewed).length,
      'reviewed unit',
    ),
    write: isNarrative
      ? countOf(inUse(accounts), 'account')
      : countOf(inUse(categories), 'category', 'categories'),
  }
}

/** "Compare · Waiting": where to go on, as the researcher knows it. */
function usePlaceName(
  { transcripts, method_type }: ProjectDetail,
  controller: WorkspaceController<AnalyticState>,
  recent: RecentPlace | undefined,
): string | undefined {
  const { accounts, categories } = useDraft(controller, (draft) => draft)
  const method = method_type as AnalyticMethod
  if (!recent || !isPhase(method, recent.stage)) return undefined
  const items = method === 'narrative' ? accounts : categories
  const selected = items.find(({ id }) => id === recent.selected)?.name
  const interview = transcripts.find(({ id }) => id === recent.caseId)?.title
  const where = (recent.stage !== 'read' && selected) || interview || 'your material'
  return `${PHASES[method].find(({ id }) => id === recent.stage)?.label} · ${where}`
}
