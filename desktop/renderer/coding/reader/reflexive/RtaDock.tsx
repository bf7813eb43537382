/*
 * Gives the player under the text two things worked out from the study: a function that colours
 * its marks by code, and the moments at which reading notes are heard. Coded passages are read
 * through a deferred value, so after a change to the coding the timeline may keep its former
 * colours for a drawing while more urgent work goes first. Notes on turns without passage timing
 * get no moment.
 */
import { memo, useCallback, useDeferredValue, useMemo } from 'react'
import { clipWords } from '../../../../shared/plain/clipWords'
import { alignSegment } from '../../../../shared/transcript/alignSegment'
import type { AudioMark } from '../../../audio/audioMarks'
import { hasPassageTiming } from '../../../audio/hasPassageTiming'
import type { AudioMoment } from '../../../audio/PlayerVoice'
import { recordIn } from '../../../study/recordIn'
import { ReaderAudio } from '../ReaderAudio'
import { noteMoment } from '../readingNotes'
import type { RtaProps } from './RtaProps'

/** Letters of a note that the timeline shows. */
const LABEL = 80

/** The recording, at the foot of the text: with codes in their colours, and reading notes where they are heard. */
export const RtaDock = memo(function RtaDock({ pane, host, material, look, rta }: RtaProps) {
  const { codes, turns } = material
  const coded = useDeferredValue(material.coded)
  const { tones } = look
  const paint = useCallback(
    (mark: AudioMark): AudioMark => {
      const extract = recordIn(coded, mark.id.replace('extract:', ''))
      // Codes missing from the codebook drop out here; with none left, the mark goes back
      // unchanged.
      const known = extract?.code_ids.filter((id) => recordIn(codes, id)) ?? []
      const [first] = known
      if (first === undefined) return mark
      const { active, marker, bands } = tones.ofWords(known)
      return {
        ...mark,
        fill: active,
        marker: bands || known.length === 1 ? tones.ofCode(first) : marker,
        bands,
        colours: [...new Set(known.map(tones.ofCode))],
      }
    },
    [coded, codes, tones],
  )
  const moments = useMemo(
    () =>
      rta.notes.flatMap(({ id, text, segmentId, start = 0 }): AudioMoment[] => {
        const turn = recordIn(turns, segmentId)
        if (!turn || !hasPassageTiming(turn)) return []
        // Takes the first word that ends after the note's start: with words ending at 3 and 8, a
        // start of 3 or 4 gives the second. If no word does, the moment falls back to the start of
        // the turn.
        const word = alignSegment(turn).find(({ charEnd }) => charEnd > start)
        return [{ id, at: word?.start ?? turn.start, label: clipWords(text, LABEL) }]
      }),
    [rta.notes, turns],
  )
  return (
    <ReaderAudio
      pane={pane}
      host={host}
      material={material}
      paint={paint}
      notes={{
        moments,
        onMoment: host.observe && ((seconds) => noteMoment(pane, seconds)),
      }}
    />
  )
})
