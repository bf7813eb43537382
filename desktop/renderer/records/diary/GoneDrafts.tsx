/*
 * Offers a composer for each stored draft whose entry is not in the diary. The ids are worked out
 * once, on mount, so the entries must have been read by then, and a box leaves the list when it is
 * saved or closed.
 */
import { useState } from 'react'
import type { DiaryEntry } from '../../../shared/records/diary'
import { Section } from '../../frame/controls/Section'
import { recordIn } from '../../study/recordIn'
import { diaryDrafts } from '../diaryDrafts'
import { DiaryComposer } from './DiaryComposer'
import { contextKey, entryKey, NEW_ENTRY } from './useDiaryEdit'

type Composer = Parameters<typeof DiaryComposer>[0]

interface GoneDraftsProps extends Pick<Composer, 'projectId' | 'project' | 'targets' | 'onSaved'> {
  entries: readonly DiaryEntry[]
}

/** What was being written in entries that an undo took away, as it was when the page opened. */
export function GoneDrafts({ entries, onSaved, ...common }: GoneDraftsProps) {
  const [gone, setGone] = useState(() => goneEntries(common.projectId, entries))
  return gone.map((id) => {
    const putAway = () => setGone((now) => now.filter((other) => other !== id))
    return (
      <Section
        key={id}
        title="Not saved yet"
        hint="The entry that this was written in is gone. Saved, it is an entry of its own."
      >
        <DiaryComposer
          {...common}
          goneId={id}
          onSaved={(entry) => {
            putAway()
            onSaved(entry)
          }}
          onClose={putAway}
        />
      </Section>
    )
  })
}

function goneEntries(projectId: string, entries: readonly DiaryEntry[]): string[] {
  // The key for an empty id is the beginning that the project's draft keys share. With 'tea:' as
  // that beginning, 'tea:gone' yields the id 'gone'. Keys under contextKey and the one for
  // NEW_ENTRY belong to no saved entry, so they are left out.
  const start = entryKey(projectId, '')
  return diaryDrafts
    .keys(start)
    .filter((key) => !key.startsWith(contextKey(projectId)))
    .map((key) => key.slice(start.length))
    .filter((id) => id !== NEW_ENTRY && !recordIn(entries, id))
}
