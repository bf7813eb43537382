import type { MouseEvent } from 'react'
import { CALM_TAG_COLORS } from '../../../shared/interviews/tagColours'
import { interviewTitle } from '../../../shared/study/interviewTitle'
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import { api } from '../../frame/api'
import { textPrompt } from '../../frame/dialogs/textPrompt'
import type { StudioDesk } from '../StudioDesk'

/** Gives an interview a colour, or takes it with an empty text. */
export const colourInterview = (desk: StudioDesk, { id }: TranscriptMeta, color: string) =>
  void desk.change(() => api.transcript.setColor(id, color || null))

async function renameInterview(desk: StudioDesk, { id, title }: TranscriptMeta): Promise<void> {
  const shown = interviewTitle(title)
  const name = (await textPrompt('Transcript name:', shown))?.trim()
  if (!name || name === shown) return
  await desk.change(async () => {
    await api.transcript.rename(id, name)
    desk.say(`Renamed to "${name}".`)
  })
}

/** Opens at the pointer what can be done with an interview of the library. */
export function openInterviewMenu(
  desk: StudioDesk,
  interview: TranscriptMeta,
  event: MouseEvent,
): void {
  event.preventDefault()
  const colour = (label: string, color = '') => ({
    id: color || 'none',
    label,
    color,
    select: () => colourInterview(desk, interview, color),
  })
  desk.set({
    menu: {
      label: interviewTitle(interview.title),
      at: { x: event.clientX, y: event.clientY },
      items: [
        { id: 'rename', label: 'Rename…', select: () => void renameInterview(desk, interview) },
        ...CALM_TAG_COLORS.map(({ value, label }) => colour(label, value)),
        colour('Remove colour'),
      ],
    },
  })
}
