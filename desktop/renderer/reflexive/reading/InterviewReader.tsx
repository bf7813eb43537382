/*
 * Joins the stage, the notebook and the analysis's themes into the props of the coding reader. The
 * stage decides the lens, and choosing a lens changes the stage, so the two can't drift apart.
 * Notes and observations come from `useNotebook`; jumps go through `reading`, which is cleared
 * once the reader has jumped.
 */
import { useSearchParams } from 'react-router'
import type { ReflexiveState } from '../../../shared/reflexive/reflexiveState'
import type { Lens } from '../../coding/reader/ReaderHost'
import { ReflexiveCoding } from '../../coding/reader/reflexive/ReflexiveCoding'
import { Toggles } from '../../frame/controls/Toggles'
import { useDraft, useOutline } from '../../studio/useWorkspace'
import { useStudyContext } from '../../study/useStored'
import { saveRtaLens } from '../readingLens'
import type { StageHost } from '../StageHost'
import { FocusTools } from './FocusTools'
import { Participant } from './Participant'
import { useNotebook } from './useNotebook'

const LENSES: Record<Lens, string> = { familiarise: 'Read & reflect', code: 'Code' }
/**
 * One shared array, so that a draft without archived codes gives the same value at each render.
 */
const NONE: readonly never[] = []
const currentThemes = ({ themes }: ReflexiveState) => themes.filter(({ archived }) => !archived)

/** One interview in the reader, with its notebook and all that the analysis knows of its codes. */
export function InterviewReader({ isCovered, ...host }: StageHost & { isCovered: boolean }) {
  const { project, road, stage, go, reading, openSource } = host
  const { caseId } = reading
  const notebook = useNotebook(host)
  const [address] = useSearchParams()
  const themes = useOutline(road.controller, currentThemes)
  const archivedCodeIds = useDraft(road.controller, (draft) => draft.archivedCodeIds) ?? NONE
  // Any stage but 'familiarise' is read with the code lens.
  const lens: Lens = stage === 'familiarise' ? 'familiarise' : 'code'

  function chooseLens(next: Lens) {
    // The collection covers the reader only in the code stage. Left open, it would be in front
    // again on the return to coding.
    if (next === 'familiarise') reading.closeCollection()
    saveRtaLens(project.id, next)
    go(next)
  }
  // `useStudyContext` is called within these props, so no early return may come before this point,
  // or the order of hooks would change between renders. The reader is rendered even when covered,
  // and is then told so by `hidden`.
  return (
    <ReflexiveCoding
      project={project}
      caseId={caseId}
      mode={lens}
      identity={<Participant {...host} />}
      lens={<Toggles label="Reading mode" names={LENSES} value={lens} onChoose={chooseLens} />}
      journal={notebook.journal}
      observe={notebook.observe}
      jump={reading.jump}
      onJumped={() => reading.setJump(undefined)}
      openSource={openSource}
      onFocusChange={reading.setReadingOn}
      rta={{
        focus: reading.isAlone,
        setFocus: reading.setAlone,
        focusTools: <FocusTools road={road} />,
        hidden: isCovered,
        ...(address.get('side') === 'passages' && { side: 'passages' }),
        ...notebook.notes,
        themes,
        archivedCodeIds,
        openCollection: reading.openCollection,
        question: useStudyContext(project.id).value?.research_question.trim(),
        onQuestion: () => go('orientation'),
      }}
    />
  )
}
