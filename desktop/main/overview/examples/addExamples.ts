/*
 * Brings the stored projects in line with the worked examples. For each study it looks for
 * projects that carry the study’s tag: if there are none, the study is created; otherwise each one
 * found is completed if its workspace is empty and left alone if not. Failures are gathered on the
 * way and thrown as one message at the end, after the other studies have had their turn.
 */
import type { ExamplesReply } from '../../../bridge/catalogue/demo'
import type { ProjectListItem, TranscriptMeta } from '../../../shared/study/projectRecords'
import { listTranscripts } from '../../store/interviews'
import { listProjects, touchProject } from '../../store/projects'
import { withoutUndo } from '../../store/writeRecords'
import { createStudy, interviewTitle, studyTitle } from './createStudy'
import type { ExampleStudy } from './ExampleStudy'
import { collectMaterial } from './exampleMaterial'
import { examplePackTag, exampleStudies } from './examplePack'
import { loadWorkspace, workspaceIsEmpty } from './loadWorkspace'

/**
 * Adds the worked examples that aren't there, and the analysis to those that have none. One that fails
 * doesn't stop the others.
 */
export function createOrCompleteExamplePack(): ExamplesReply {
  const reply: ExamplesReply = { created: [], completed: [], unchanged: [] }
  const problems: string[] = []
  const [latest] = listProjects()
  for (const study of exampleStudies) {
    const tag = examplePackTag(study.method)
    // Recognised by the tag in the description, so a renamed study is still found. Somebody who
    // removes the tag gets a new study at the next request.
    const present = listProjects().filter(({ description }) => description.includes(tag))
    const title = present[0]?.title ?? studyTitle(study)
    try {
      if (present.length === 0) {
        createStudy(study)
        reply.created.push(title)
      }
      for (const project of present) {
        const isEmpty = workspaceIsEmpty(project.id, study)
        if (isEmpty) completeStudy(project, study)
        reply[isEmpty ? 'completed' : 'unchanged'].push(project.title)
      }
    } catch (error) {
      // If a study is there more than once, a failure in one copy also skips the copies after it;
      // the next study still has its turn.
      problems.push(`\n- ${title}: ${error instanceof Error ? error.message : error}`)
    }
  }
  // The study that somebody works on is still the first to go on with.
  if (latest && reply.created.length > 0) touchProject(latest.id)
  if (problems.length === 0) return reply
  throw new Error(
    `Some worked examples could not be added or completed. The others were kept.${problems.join('')}`,
  )
}

/**
 * Finds every interview by its title, in the study’s own order, before anything is loaded. A
 * missing one therefore throws while the workspace is still untouched.
 */
function completeStudy({ id }: ProjectListItem, study: ExampleStudy): void {
  const stored = listTranscripts(id)
  const interviews = study.interviews.map(({ person }): TranscriptMeta => {
    const title = interviewTitle(person)
    const interview = stored.find((one) => one.title === title)
    if (interview) return interview
    throw new Error(
      `The interview “${title}” is no longer in this study, so its worked analysis cannot be placed.`,
    )
  })
  loadWorkspace(id, study, collectMaterial(withoutUndo(id), study, interviews))
}
