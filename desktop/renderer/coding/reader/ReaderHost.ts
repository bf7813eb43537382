import type { ReactNode } from 'react'
import type { Annotation, PassageCodeInput } from '../../../shared/coding/annotations'
import type { FrameworkCategory } from '../../../shared/framework/frameworkState'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import type { FamiliarisationNote } from '../../../shared/studio/methodWorkspace'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'

/** With which eyes an interview is read: to get to know it, or to code it. */
export type Lens = 'familiarise' | 'code'

/** Where a studio asks the reader to go, once. */
export interface ReaderJump {
  /** The interview it is meant for: in any other it is left alone. */
  transcriptId: string
  line?: number
  annotationId?: string
  /** A reading note, and the turn it stands on. */
  noteId?: string
  segmentId?: string
}

/** What a studio hands to the reader: one interview, and what can be done with its words there. */
export interface ReaderHost {
  project: ProjectDetail
  /** The interview. Another one needs a fresh reader: give it as `key` too. */
  caseId: string
  mode?: Lens
  /** "passage" where words are marked and named, not coded. */
  purpose?: 'code' | 'passage'
  /** Who reads what how, at the head of the text: the choice of lens and of the interview. */
  identity?: ReactNode
  lens?: ReactNode
  /** The journal or notebook of the interview. */
  journal?: ReactNode
  jump?: ReaderJump
  /** The reader has gone where it was asked to. */
  onJumped?: () => void
  openSource: (passage: Annotation) => void
  /** Adds a reading note on words of a turn, to be written next. */
  observe?: (turn: TranscriptSegment, start: number, end: number, text?: string) => void
  /** Stores a code on words; without it, as reflexive thematic analysis does. */
  codePassage?: (input: PassageCodeInput) => Promise<Annotation>
  /** Whether the frame around the reader may fold away. */
  onFocusChange?: (focus: boolean) => void
  /** The categories in use, for framework analysis. */
  framework?: readonly FrameworkCategory[]
  /** How something is said can be marked too. */
  voiceLayer?: boolean
  /** Makes it the reflexive reader. */
  rta?: ReflexiveHost
}

/** A note on words of the interview. */
export type ReadingNote = FamiliarisationNote

/** What only reflexive thematic analysis hands over. */
export interface ReflexiveHost {
  /** The text has the whole window. */
  focus: boolean
  setFocus: (focus: boolean) => void
  /** Stands above the text then. */
  focusTools?: ReactNode
  /** Something else covers the reader, which keeps all it holds. */
  hidden?: boolean
  /** What lies open beside the text at first; else the codes. */
  side?: 'passages'
  notes: readonly ReadingNote[]
  /** The note just added, to be written next. */
  newNoteId?: string
  /** Without a text, the note is removed. */
  noteChange: (noteId: string, text?: string) => void
  onNoteOpen: (noteId: string) => void
  themes: readonly ReflexiveTheme[]
  archivedCodeIds: readonly string[]
  /** Shows what a code gathers across the study. */
  openCollection: (codeId: string) => void
  /** The research question; with an empty one, a way to add it. */
  question?: string
  onQuestion: () => void
}
