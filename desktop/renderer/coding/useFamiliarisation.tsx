import { resolveNoteSpan } from '../../shared/coding/statementSpan'
import { noteTurnFinder } from '../../shared/coding/turnFinder'
import type { FamiliarisationNote } from '../../shared/studio/methodWorkspace'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import type { StudioRoad } from '../studio/useWorkspace'
import { stored } from '../study/stored'
import { FamiliarisationNotes } from './FamiliarisationNotes'
import { showWords } from './ReadingPlace'
import type { ReaderHost } from './reader/ReaderHost'
import { type Familiarised, type OpenJournal, useJournals } from './useJournals'

/** The familiarisation journal as a reader shows it and adds to it, for one interview. */
export function useFamiliarisation<State extends Familiarised>(
  road: StudioRoad<State>,
  interviewId: string,
  open: OpenJournal,
  interviews: readonly Pick<TranscriptMeta, 'id' | 'title'>[],
  aim: 'find' | 'return to',
): Pick<ReaderHost, 'journal' | 'observe'> {
  const { journal, change, scope, setScope, newNoteId, observe } = useJournals(
    road,
    interviewId,
    open,
  )

  function openAnchor(note: FamiliarisationNote) {
    const words = stored.transcripts.get([road.projectId, interviewId]).value
    const turn = noteTurnFinder(words?.segments ?? [])(note)
    const id = turn?.id ?? note.segmentId ?? ''
    const line = document.querySelector(`[data-turn-words="${CSS.escape(id)}"]`)
    if (line?.checkVisibility()) showWords(line, turn && resolveNoteSpan(note, turn.text), true)
    else road.say(`Clear the source search to ${aim} this passage.`)
  }

  return {
    journal: (
      <FamiliarisationNotes
        journal={journal}
        change={change}
        scope={scope}
        setScope={setScope}
        sourceName={interviews.find(({ id }) => id === interviewId)?.title || 'Interview'}
        newNoteId={newNoteId}
        openAnchor={openAnchor}
      />
    ),
    observe,
  }
}
