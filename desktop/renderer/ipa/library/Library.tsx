/*
 * Draws the navigator: a head with a pin button, a filter field, and one section for each kind of
 * thing in the analysis. `Sections` reads the stored records of the project, turns them into the
 * plain items that `LibrarySection` understands, and hands the desk and the filter on unchanged.
 * Filtering and selecting happen in there, while changes of colour, menus and new items are wired
 * up here, because they differ by kind. The filter text and the pin belong to the parent, which
 * must pass the new values back for anything to change on screen.
 */
import { useMemo } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { METHOD_TYPE_LABELS } from '../../../shared/study/methodTypes'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { Icon } from '../../frame/controls/Icon'
import text from '../../frame/controls/text.module.css'
import { pressKeyAmong } from '../../frame/menus/pressMenuKey'
import { useAnnotations, useCodes, useNotes, useThemes } from '../../study/useStored'
import type { StudioDesk } from '../StudioDesk'
import { colourInterview, openInterviewMenu } from './interviewMenu'
import styles from './Library.module.css'
import { LibrarySection } from './LibrarySection'
import { createMemo, createTheme } from './newItems'

interface LibraryProps {
  desk: StudioDesk
  filter: string
  onFilter: (filter: string) => void
  isPinned: boolean
  onPin: (isPinned: boolean) => void
}

/** All that an analysis works with and has come to, found by its name. */
export function Library({ desk, filter, onFilter, isPinned, onPin }: LibraryProps) {
  // Listens on the whole navigator, so that keys can lead from one section into the next. The rows
  // are gathered anew at each key press, in the order of the page, so rows that the filter has
  // just removed are never among them. Keys typed into the filter field bubble up to here as well.
  return (
    <nav
      aria-label="Library"
      onKeyDown={(event) =>
        pressKeyAmong(
          event.currentTarget.querySelectorAll<HTMLElement>('[data-library-item]'),
          event,
        )
      }
    >
      <header className={styles.head}>
        <h2>Analysis navigator</h2>
        <button
          type="button"
          aria-pressed={isPinned}
          aria-label={
            isPinned ? 'Unpin the analysis navigator' : 'Keep the analysis navigator open'
          }
          title={
            isPinned ? 'Unpin: open the navigator only when needed' : 'Keep the navigator open'
          }
          className={buttons.icon}
          onClick={() => onPin(!isPinned)}
        >
          <Icon name="panelLeft" size={15} />
        </button>
      </header>
      <p className={text.small}>{METHOD_TYPE_LABELS[desk.project.method_type]}</p>
      <input
        type="search"
        aria-label="Filter library"
        placeholder="Filter library…"
        className={`${fields.field} ${styles.filter}`}
        value={filter}
        onChange={({ target }) => onFilter(target.value)}
      />
      <Sections desk={desk} filter={filter} />
    </nav>
  )
}

/**
 * One array for every fallback, so that its identity stays the same between renders. A new `[]`
 * each time would make the `useMemo` in `Sections` count again at each render while annotations
 * are missing.
 */
const NONE: readonly never[] = []
/**
 * Notes in other folders are left out of the Memos section.
 */
const MEMO_FOLDERS = ['memos', 'reflexive-notes']
/**
 * Applied by the section after its filter, so a quotation beyond the first 30 can still be found
 * by typing some of its words.
 */
const MOST_QUOTATIONS = 30

function Sections(shared: Pick<LibraryProps, 'desk' | 'filter'>) {
  const { desk } = shared
  const { id, transcripts } = desk.project
  // These four are undefined until they are loaded. Falling back to an empty list means that a
  // section shows its hint during that time, just as it does when there is nothing in it.
  const annotations = useAnnotations(id).value ?? NONE
  const codes = useCodes(id).value ?? NONE
  const themes = useThemes(id).value ?? NONE
  const notes = useNotes(id).value?.notes ?? NONE
  // Counted once for all codes, rather than going through the annotations again for each row.
  const passages = useMemo(() => passagesByCode(annotations), [annotations])
  return (
    <>
      <LibrarySection
        {...shared}
        title="Transcripts"
        kind="transcript"
        none="No transcripts yet."
        items={transcripts.map((interview) => ({
          id: interview.id,
          name: interview.title ?? '',
          unnamed: 'Untitled interview',
          detail: interview.participant === interview.title ? undefined : interview.participant,
          icon: 'transcript',
          title: 'Right-click to rename or colour-tag',
          color: interview.color,
          onColor: (color) => colourInterview(desk, interview, color),
          onMenu: (event) => openInterviewMenu(desk, interview, event),
        }))}
      />
      <LibrarySection
        {...shared}
        title="Codes"
        kind="code"
        none="Highlight transcript text → Add code."
        items={codes.map((code) => ({
          id: code.id,
          name: code.name,
          color: code.color,
          count: passages.get(code.id) ?? 0,
          // Goes through `desk.change` like the other edits of the analysis. The picker doesn't
          // wait for the result, hence the `void`. An empty text arrives here when the colour is
          // taken away.
          onColor: (color) => void desk.change(() => api.codebook.update(id, code.id, { color })),
        }))}
      />
      <LibrarySection
        {...shared}
        title="Themes"
        kind="theme"
        none="Create a theme when a pattern appears."
        add={{ label: 'New theme', run: () => void createTheme(desk) }}
        items={themes.map((theme) => ({
          id: theme.id,
          name: theme.name,
          color: theme.color,
          onColor: (color) => void desk.change(() => api.themes.update(id, theme.id, { color })),
        }))}
      />
      <LibrarySection
        {...shared}
        title="Saved quotations"
        kind="quote"
        none="Saved quotations will collect here."
        most={MOST_QUOTATIONS}
        items={annotations
          .filter(({ in_quote_bank }) => in_quote_bank)
          .map((passage) => ({ id: passage.id, name: passage.quote, icon: 'quote' }))}
      />
      <LibrarySection
        {...shared}
        title="Memos"
        kind="memo"
        none="Memos hold your analytic thinking."
        add={{ label: 'New memo', run: () => void createMemo(desk) }}
        items={notes
          .filter(({ folder }) => MEMO_FOLDERS.includes(folder))
          .map(({ rel_path, name }) => ({ id: rel_path, name, icon: 'transcript' }))}
      />
    </>
  )
}

/**
 * Gives the number of passages by code id. With passages coded [a, b] and [a], the ids flatten to
 * a, b, a and the map holds a → 2 and b → 1. A code without passages has no entry, which is why
 * the caller falls back to 0.
 */
function passagesByCode(annotations: readonly Annotation[]): ReadonlyMap<string, number> {
  const counts = new Map<string, number>()
  for (const id of annotations.flatMap(({ code_ids }) => code_ids)) {
    counts.set(id, (counts.get(id) ?? 0) + 1)
  }
  return counts
}
