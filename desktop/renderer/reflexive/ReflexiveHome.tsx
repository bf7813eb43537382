/*
 * Builds the start page of the analysis from two sources: themes and archived codes come from the
 * draft in the road's controller, codes and the research question from the stored study. It counts
 * what there is, offers three ways into the work, and adds a way back to the last place if that
 * can still be named.
 */
import { countOf } from '../../shared/plain/countOf'
import { isInFindings } from '../../shared/reflexive/themes'
import text from '../frame/controls/text.module.css'
import { StudioHome } from '../studio/StudioHome'
import { useDraft } from '../studio/useWorkspace'
import { useCodes, useStudyContext } from '../study/useStored'
import type { StageHost } from './StageHost'
import { isOnThemes, isStage } from './stages'

/** What the study has come to, and the ways back into it. */
export function ReflexiveHome(host: StageHost) {
  const { project, road, go, recent, goOn, reading } = host
  const { themes, archivedCodeIds = [] } = useDraft(road.controller, (draft) => draft)
  // Until the codes are read the list is empty, and the count starts from zero.
  const codes = useCodes(project.id).value ?? []
  const question = useStudyContext(project.id).value?.research_question
  // Whether a code is archived is looked up in the draft: of codes a, b and c with b archived, two
  // are counted.
  const codesInUse = codes.filter(({ id }) => !archivedCodeIds.includes(id))

  /** The theme or the interview, as the researcher knows it. */
  function placeLeft(): string | undefined {
    // A place whose stage isn't known gets no name, and so no way back is offered.
    if (!recent || !isStage(recent.stage)) return undefined
    if (!isOnThemes(recent.stage)) {
      return project.transcripts.find(({ id }) => id === recent.caseId)?.title || 'Your sources'
    }
    // Using `||` also catches a theme whose name is blank once trimmed, besides one that is no
    // longer found.
    return themes.find(({ id }) => id === recent.themeId)?.name.trim() || 'Developing themes'
  }
  const place = placeLeft()
  return (
    <StudioHome
      introduction="Your analysis is recursive. Move between sections whenever your interpretation develops."
      question={question}
      goOn={
        recent && place
          ? { label: `Continue where you left off · ${place}`, onClick: () => goOn(recent) }
          : undefined
      }
      ways={[
        {
          id: 'reading',
          count: countOf(project.transcripts.length, 'source'),
          title: 'Engage with your data',
          sentence: 'Read, listen and record notes and questions.',
          // Goes by the interview instead of a fixed stage, since `readInterview` picks the stage
          // that suits it.
          open: () => reading.readInterview(reading.caseId),
        },
        {
          id: 'themes',
          count: countOf(codesInUse.length, 'code'),
          title: 'Explore patterns',
          sentence: 'Bring codes and passages into developing themes.',
          open: () => go('themes'),
        },
        {
          id: 'findings',
          count: `${countOf(themes.filter(isInFindings).length, 'theme')} in findings`,
          title: 'Develop your thematic story',
          sentence: 'Write an interpretative account with your chosen evidence.',
          open: () => go('findings'),
        },
      ]}
    >
      <p className={text.quiet}>
        These are places to work, not milestones to complete. Reading, coding and writing can inform
        one another.
      </p>
    </StudioHome>
  )
}
