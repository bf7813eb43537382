/*
 * Offers a card that opens a sheet for printing a study's maps, with one entry for each map that
 * can be chosen. The entries are worked out from the study's method and transcripts at each
 * render, and the one that fits the desk's current interview is where the sheet starts. The sheet
 * is mounted only while open, so each opening begins anew from that target.
 */
import { useId, useState } from 'react'
import { mapsOf } from '../../shared/export/studyExports'
import { interviewTitle } from '../../shared/study/interviewTitle'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import buttons from '../frame/controls/buttons.module.css'
import text from '../frame/controls/text.module.css'
import { loadMapPreferences } from '../map/mapPreferences'
import styles from './DocumentCard.module.css'
import { MapPagesSheet } from './mapPages/MapPagesSheet'
import type { MapPagesChoice } from './mapPages/mapPagesTarget'
import type { ExportDesk } from './useExportDesk'

/** The way to the pages of every map that a study has. */
export function MapPagesCard({ desk }: { desk: ExportDesk }) {
  const { project, interview } = desk
  const [isOpen, setOpen] = useState(false)
  const id = useId()
  const choices = mapChoices(project)
  // With interviews a and b and b chosen on the desk, this finds the entry for b. Entries for a
  // whole study have no `transcriptId`; if nothing matches, the first entry is taken.
  const first = choices.find(({ transcriptId }) => transcriptId === interview?.id) ?? choices[0]
  // With no entries there is no card at all. This return has to stay below the hooks, which React
  // needs called in the same order at each render.
  if (!first) return null
  // A reflexive map starts with cards whatever shape was last preferred; the others take the
  // stored preference.
  const shape = first.map === 'reflexive' ? 'cards' : loadMapPreferences().shape
  return (
    <article aria-labelledby={id} className={styles.wide}>
      <header className={styles.head}>
        <h3 id={id}>Map pages</h3>
        <span className={text.small}>PDF</span>
      </header>
      <p className={styles.about}>
        A map printed to cut out and sort by hand: what is not yet in a theme as cards or bubbles,
        each theme leading its own, or the map as you arranged it, for the wall.
      </p>
      <div>
        <button type="button" className={buttons.primary} onClick={() => setOpen(true)}>
          Choose pages…
        </button>
      </div>
      {isOpen && (
        <MapPagesSheet
          projectId={project.id}
          target={{ map: first.map, transcriptId: first.transcriptId }}
          shape={shape}
          choices={choices}
          onClose={() => setOpen(false)}
        />
      )}
    </article>
  )
}

/**
 * Group and reflexive maps give one entry, other maps one for each transcript, so none in a study
 * without transcripts. The prefix `p:` keeps the value of an interview apart from the plain 'g'
 * and 'r'.
 */
const mapChoices = ({ method_type, transcripts }: ProjectDetail): MapPagesChoice[] =>
  mapsOf(method_type).flatMap((map): MapPagesChoice[] => {
    if (map === 'ipa-group') return [{ value: 'g', label: 'Group themes', map }]
    if (map === 'reflexive') return [{ value: 'r', label: 'Themes', map }]
    return transcripts.map(({ id, title }) => ({
      value: `p:${id}`,
      label: `Personal themes: ${interviewTitle(title)}`,
      map,
      transcriptId: id,
    }))
  })
