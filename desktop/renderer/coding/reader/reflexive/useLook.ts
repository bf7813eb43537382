/*
 * Works out how marks are drawn: the stored preferences, the tones that codes get on the present
 * paper and ink, and a test for fresh codes. The set from useEntry is handed to useLook as entry,
 * and counts there only while the familiarise mode and quiet reading are both on. Results are
 * memoised, so the look stays the same object until one of its parts changes.
 */
import { useEffect, useMemo, useState } from 'react'
import { codeTones } from '../../../../shared/coding/codeTones'
import { codesAtEntry, freshSince } from '../../../../shared/coding/freshCodes'
import {
  MARK_PREF_KEY,
  MARK_PREF_VERSION,
  readMarkPreferences,
} from '../../../../shared/coding/markPreferences'
import { useRoomColours } from '../../../frame/appearance/useRoomColours'
import { safeWrite } from '../../../frame/pageStorage'
import { useAnnotations } from '../../../study/useStored'
import type { ReaderHost, ReflexiveHost } from '../ReaderHost'
import type { Material } from '../useMaterial'
import type { Look } from './RtaProps'

/** How marks are shown, as it was chosen last on any page. */
export function useMarkPreferences() {
  const [marks, change] = useState(() => readMarkPreferences(localStorage))
  // Runs after the first drawing too, so what was read is written back under the present version,
  // which comes last and replaces any v within marks.
  useEffect(
    () => safeWrite(MARK_PREF_KEY, JSON.stringify({ ...marks, v: MARK_PREF_VERSION })),
    [marks],
  )
  return { marks, change }
}

/** What was coded when the present lens was taken up; nothing until that has been read. */
export function useEntry({ project, mode }: ReaderHost, { coded }: Material) {
  const isRead = useAnnotations(project.id).value !== undefined
  const [entry, setEntry] = useState<{ mode?: string; pairs: ReadonlySet<string> }>()
  // Set while drawing, so React starts over with the new pairs before anything is shown. The mode
  // kept beside them stops the repetition, and codes added later in that mode don't enter the set.
  if (isRead && entry?.mode !== mode) setEntry({ mode, pairs: codesAtEntry(coded) })
  return mode === 'familiarise' && entry?.mode === mode ? entry?.pairs : undefined
}

export function useLook(
  host: ReaderHost,
  { codes }: Material,
  { themes }: ReflexiveHost,
  { marks, entry }: { marks: Look['marks']; entry: ReadonlySet<string> | undefined },
): Look {
  const { paper, ink } = useRoomColours()
  const tones = useMemo(
    () => codeTones({ codes, themes, colours: marks.colours, surface: paper, ink }),
    [codes, themes, marks.colours, paper, ink],
  )
  const isQuiet = host.mode === 'familiarise' && marks.quietReading
  const isFresh = useMemo(() => (isQuiet ? freshSince(entry) : undefined), [isQuiet, entry])
  const room = `${paper} ${ink}`
  return useMemo(
    () => ({ marks, tones, room, ...(isFresh && { isFresh }) }),
    [marks, tones, room, isFresh],
  )
}
