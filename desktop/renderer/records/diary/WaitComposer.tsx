/*
 * Lets someone write a diary entry tied to one interview, and tells from outside which interviews
 * have such writing still unsaved. The composer and both lookups build their keys with `waitKey`
 * and `contextKey`; if one of them formed its key differently, drafts would be kept but not found.
 */
import type { DiaryEntry } from '../../../shared/records/diary'
import type { ProjectDetailForScreens } from '../../../shared/study/projectRecords'
import { Section } from '../../frame/controls/Section'
import { diaryDrafts } from '../diaryDrafts'
import { DiaryComposer } from './DiaryComposer'
import { contextKey } from './useDiaryEdit'

/** Names what is written about an interview while it is being transcribed. */
const waitKey = (interviewId: string): string => `wait:${interviewId}`

/**
 * Reads the drafts at the moment of the call and subscribes to nothing, so a component notices a
 * change only when it renders again.
 */
export const hasWaitDraft = (projectId: string, interviewId: string): boolean =>
  diaryDrafts.get(contextKey(projectId, waitKey(interviewId))) !== undefined

/** The interviews about which something was written and never saved. */
export function waitDrafts(projectId: string): string[] {
  // An empty id gives the bare prefix. For study 'p' that is 'p:context:wait:', and cutting its
  // length from 'p:context:wait:7' leaves the interview's id, '7'.
  const start = contextKey(projectId, waitKey(''))
  return diaryDrafts.keys(start).map((key) => key.slice(start.length))
}

const PROMPTS = {
  reflection: [
    'What happened in the room that a recording can’t hold?',
    'What did you feel, and when?',
    'What do you want to remember about meeting them?',
  ],
  supervision: [
    'Where were you unsure, and what would help?',
    'What would you like to talk through about this interview?',
  ],
}

const PLACEHOLDER = {
  reflection: 'What stays with you from the interview?',
  supervision: 'What would you like to bring to supervision about this interview?',
}

interface WaitComposerProps {
  projectId: string
  project: ProjectDetailForScreens | undefined
  interviewId: string
  interviewName: string
  focusOnOpen?: boolean
  onSaved: (entry: DiaryEntry) => void
  onClose: () => void
}

/** An entry about an interview whose words aren't there yet. */
export const WaitComposer = ({ interviewId, interviewName, ...composer }: WaitComposerProps) => (
  <Section title={`Writing about ${interviewName}`}>
    <DiaryComposer
      {...composer}
      context={{ key: waitKey(interviewId), title: '', transcript_id: interviewId, links: [] }}
      prompts={PROMPTS}
      placeholder={PLACEHOLDER}
    />
  </Section>
)
