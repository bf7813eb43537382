import { useState } from 'react'
import type { FamiliarisationJournal } from '../../shared/studio/methodWorkspace'
import { writeJournal } from '../../shared/studio/writeJournal'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { type StudioRoad, useDraft } from '../studio/useWorkspace'
import type { Revised } from '../studio/WorkspaceController'
import { FamiliarisationNotes } from './FamiliarisationNotes'
import type { ReaderHost } from './reader/ReaderHost'

/** A workspace with a familiarisation journal. */
export interface Familiarised extends Revised {
  familiarisation: Record<string, FamiliarisationJournal>
}

const EMPTY: FamiliarisationJournal = { text: '', observations: [] }

/** Under which the thoughts on all interviews are kept; each interview has its id. */
const DATASET = 'dataset'

/** The familiarisation journal as a reader shows it and adds to it, for one interview. */
export function useFamiliarisation<State extends Familiarised>(
  road: StudioRoad<State>,
  interviewId: string,
  interviews: readonly Pick<TranscriptMeta, 'id' | 'title'>[],
): Required<Pick<ReaderHost, 'journal' | 'observe'>> {
  const [scope, setScope] = useState<'source' | 'dataset'>('source')
  const [newNoteId, setNewNoteId] = useState<string>()
  const shownKey = scope === 'source' ? interviewId : DATASET
  const shown = useDraft(road.controller, ({ familiarisation }) => familiarisation[shownKey])

  const write = (
    key: string,
    change: (journal: FamiliarisationJournal) => FamiliarisationJournal,
  ) =>
    road.edit(
      (draft) => ({
        ...draft,
        familiarisation: writeJournal(draft.familiarisation, key, change),
      }),
      { label: 'Write familiarisation notes' },
    )

  function openAnchor(segmentId: string) {
    const turn = document.querySelector(`[data-source-segment="${CSS.escape(segmentId)}"]`)
    if (turn?.checkVisibility()) turn.scrollIntoView({ block: 'center' })
    else road.say('Clear the source search to find this passage.')
  }

  return {
    journal: (
      <FamiliarisationNotes
        journal={shown ?? EMPTY}
        change={(change) => write(shownKey, change)}
        scope={scope}
        setScope={setScope}
        sourceName={interviews.find(({ id }) => id === interviewId)?.title || 'Interview'}
        newNoteId={newNoteId}
        openAnchor={openAnchor}
      />
    ),
    observe({ id: segmentId, text }, start, end, typed = '') {
      const note = { segmentId, start, end, quote: text.slice(start, end) }
      const id = crypto.randomUUID()
      write(interviewId, ({ observations, ...journal }) => ({
        ...journal,
        observations: [...observations, { id, text: typed, ...note }],
      }))
      setScope('source')
      setNewNoteId(id)
    },
  }
}
