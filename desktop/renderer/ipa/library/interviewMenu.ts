import type { MouseEvent } from 'react'
import { CALM_TAG_COLORS } from '../../../shared/interviews/tagColours'
import { interviewTitle } from '../../../shared/study/interviewTitle'
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import { api } from '../../frame/api'
import { renameInterview } from '../renameInterview'
import type { StudioDesk } from '../StudioDesk'

/** Gives an interview a colour, or takes it with an empty text. */
export const colourInterview = (desk: StudioDesk, { id }: TranscriptMeta, color: string) =>
  void desk.change(() => api.transcript.setColor(id, color || null))

/** Opens at the pointer what can be done with an interview of the library. */
export function openInterviewMenu(
  desk: StudioDesk,
  interview: TranscriptMeta,
  event: MouseEvent,
): void {
  event.preventDefault()
  const { id, title } = interview
  const shown = interviewTitle(title)
  const colour = (label: string, color = '') => ({
    id: color || 'none',
    label,
    color,
    select: () => colourInterview(desk, interview, color),
  })
  desk.set({
    menu: {
      label: shown,
      at: { x: event.clientX, y: event.clientY },
      items: [
        { id: 'rename', label: 'Rename…', select: () => void renameInterview(desk, id, shown) },
        ...CALM_TAG_COLORS.map(({ value, label }) => colour(label, value)),
        colour('Remove colour'),
      ],
    },
  })
}
