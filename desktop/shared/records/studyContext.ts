/** The study's framing texts, each empty until written. */
export interface StudyContext {
  research_question: string
  study_aims: string
  sample: string
  inclusion_criteria: string
  ethics_notes: string
  target_outputs: string
  team_notes: string
  epistemology: string
  positionality: string
  /** Empty until the first save. */
  updated_at: string
}

export type StudyContextPatch = Partial<Omit<StudyContext, 'updated_at'>>

export const EMPTY_STUDY_CONTEXT: StudyContext = {
  research_question: '',
  study_aims: '',
  sample: '',
  inclusion_criteria: '',
  ethics_notes: '',
  target_outputs: '',
  team_notes: '',
  epistemology: '',
  positionality: '',
  updated_at: '',
}
