import { Section } from '../../frame/controls/Section'
import { useDiary } from '../../study/useStored'
import { DiaryLinks, isOn } from './DiaryLinks'
import type { ThemeParts } from './ThemeCounts'

/** All that was reflected on a theme, once there is something. */
export function ReflexiveNotes({ desk, theme }: ThemeParts) {
  const entries = (useDiary(desk.project.id).value ?? []).filter(isOn(theme))
  if (entries.length === 0) return null
  return (
    <Section title="Reflexive notes">
      <DiaryLinks desk={desk} entries={entries} longest={220} />
    </Section>
  )
}
