/*
 * Lays out the diary page: the box for a new entry, boxes for drafts left over from elsewhere, the
 * filtered list of saved entries and the reading notes. The stored diary is read here and narrowed
 * by filters that live in the list state handed in, so the filter row and the entry list work on
 * that one state. An entry saved from the main box goes to list.keep, while one saved from a
 * leftover draft is opened in the list as well.
 */
import { useDeferredValue, useMemo, useState } from 'react'
import type { DiaryEntry } from '../../../shared/records/diary'
import { Failure } from '../../frame/controls/Failure'
import { Section } from '../../frame/controls/Section'
import sections from '../../frame/controls/Section.module.css'
import text from '../../frame/controls/text.module.css'
import { ReadState } from '../../study/ReadState'
import { recordIn } from '../../study/recordIn'
import { useDiary, useProject } from '../../study/useStored'
import { DiaryComposer } from './DiaryComposer'
import { DiaryFilterRow } from './DiaryFilterRow'
import styles from './DiaryView.module.css'
import { EntryList } from './EntryList'
import { GoneDrafts } from './GoneDrafts'
import { ReadingNotes } from './ReadingNotes'
import { shownEntries } from './shownEntries'
import type { EntryListState } from './useEntryList'
import { useLinkTargets } from './useLinkTargets'
import { useReadingNotes } from './useReadingNotes'
import { WaitComposer, waitDrafts } from './WaitComposer'

interface DiaryViewProps {
  projectId: string
  list: EntryListState
  interviewName: (transcriptId: string) => string
  /** The new entry is what one came for. */
  isWriting: boolean
}

/** Where entries are written, and all that were saved. */
export function DiaryView({ projectId, list, interviewName, isWriting }: DiaryViewProps) {
  const project = useProject(projectId).value
  const diary = useDiary(projectId)
  const links = useLinkTargets(projectId)
  const notes = useReadingNotes(project, interviewName)
  // The filter row shows the live list.filters, so typing stays quick, while the filtering below
  // works on this deferred copy and may lag a render behind.
  const filters = useDeferredValue(list.filters)
  // The empty array covers the time before the diary is read. The message for an empty list checks
  // diary.value itself, so that "not read yet" does not appear as "nothing saved".
  const entries = useMemo(() => shownEntries(diary.value ?? [], filters), [diary.value, filters])
  // Counts the stored entries before filtering. With 3 stored and none matching, the filter row
  // stays and the message speaks of filters; with 0 stored, the row is hidden and the heading gets
  // undefined instead of 0.
  const count = diary.value?.length ?? 0
  const common = { projectId, project, targets: links.targets }
  function keepAndOpen(entry: DiaryEntry) {
    list.keep(entry)
    list.open(entry.id)
  }
  return (
    <>
      {list.told}
      <div className={sections.sections}>
        <div className={styles.writing}>
          <DiaryComposer {...common} focusOnOpen={isWriting} onSaved={list.keep} />
          <Failure error={links.error} />
        </div>
        <WaitDrafts {...common} onSaved={keepAndOpen} />
        {diary.value && <GoneDrafts {...common} entries={diary.value} onSaved={keepAndOpen} />}
        <Section
          title="Saved entries"
          count={count || undefined}
          actions={
            <span role="status" className={text.quiet}>
              {list.hasSaved && 'Entry saved.'}
            </span>
          }
        >
          <ReadState of={[diary]} waiting="Opening diary…" />
          {count > 0 && (
            <DiaryFilterRow
              interviews={project?.transcripts ?? []}
              filters={list.filters}
              onChange={list.setFilters}
            />
          )}
          {diary.value && entries.length === 0 && (
            <p className={styles.none}>
              {count > 0
                ? 'No entries match these filters.'
                : 'Your saved entries will appear here.'}
            </p>
          )}
          <EntryList {...common} entries={entries} list={list} />
        </Section>
        {notes.length > 0 && filters.type === 'all' && (
          <ReadingNotes projectId={projectId} groups={notes} filters={filters} />
        )}
      </div>
    </>
  )
}

/**
 * Leaves out the props that WaitDrafts fills in itself for each draft: those whose names start
 * with "interview", and onClose.
 */
type WaitDraftsProps = Omit<Parameters<typeof WaitComposer>[0], `interview${string}` | 'onClose'>

/** What was written elsewhere during a transcription and not saved, as it was when the page opened. */
function WaitDrafts({ projectId, project, onSaved }: WaitDraftsProps) {
  // The initializer runs on mount only, so a draft stored later does not add a box while the page
  // stays open.
  const [drafts, setDrafts] = useState(() => waitDrafts(projectId))
  // Interviews still being transcribed are searched too, since a draft can belong to one that has
  // no transcript yet.
  const interviews = [...(project?.transcripts ?? []), ...(project?.transcribing ?? [])]
  return drafts.map((interviewId) => {
    // Takes the id out of this list, which unmounts its box. The stored draft itself is not
    // touched here.
    const putAway = () => setDrafts((now) => now.filter((other) => other !== interviewId))
    return (
      <WaitComposer
        key={interviewId}
        projectId={projectId}
        project={project}
        interviewId={interviewId}
        interviewName={recordIn(interviews, interviewId)?.title || 'this interview'}
        onSaved={(entry) => {
          putAway()
          onSaved(entry)
        }}
        onClose={putAway}
      />
    )
  })
}
