/*
 * Shows one passage with its quote, the codes and themes linked to it, its marks, and a way to its
 * transcript. The passage is found by id among the project's stored annotations and handed down to
 * the parts, which keep no copy of it. Marks are changed through desk.change, links are taken off
 * by the functions of extractEdits, and whatever opens another item does so by changing the desk's
 * selection.
 */
import { ANNOTATION_FLAG_LABELS, type Annotation } from '../../../shared/coding/annotations'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import { Section } from '../../frame/controls/Section'
import { firstClick } from '../../frame/firstClick'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { languageOf } from '../../study/languageOf'
import { recordIn } from '../../study/recordIn'
import { useHeardAt } from '../../study/useHeardAt'
import { useAnnotations, useCodes, useThemes } from '../../study/useStored'
import { whoSaysIn } from '../../study/whoSaysIn'
import { takeCodeOff, takeThemeOff } from '../extractEdits'
import { NothingChosen } from '../NothingChosen'
import type { StudioDesk } from '../StudioDesk'
import { Detail, DetailRows, DetailText } from './Details'
import { FLAGS } from './flagsOf'
import { ItemPage, type LibraryItemProps } from './ItemPage'
import styles from './QuotationPage.module.css'

/** One passage, whether it is a saved quotation or not: what it is marked with, and what it is linked to. */
export function QuotationPage({ desk, id }: LibraryItemProps) {
  const annotations = useAnnotations(desk.project.id).value
  const heardAt = useHeardAt(desk.project.id)
  const passage = recordIn(annotations, id)
  // Nothing is drawn until the annotations have loaded. After that, a missing id means that there
  // is no such passage.
  if (!passage) return annotations && <NothingChosen />
  const { transcript_title, line_number } = passage
  const time = heardAt(passage)
  const place = [
    transcript_title || 'transcript',
    `line ${line_number}`,
    time && `[${time}]`,
    passage.speaker,
  ]
  return (
    <ItemPage
      desk={desk}
      kind="Passage"
      title={`Quotation from ${whoSaysIn(desk.project.transcripts, passage)}`}
      about={place.filter(Boolean).join(' · ')}
      details={<PassageDetails desk={desk} passage={passage} time={time} />}
    >
      <blockquote
        lang={languageOf(passage)}
        className={styles.quote}
        style={{ borderInlineStartColor: passage.color || undefined }}
      >
        “{passage.quote}”
      </blockquote>
      <PassageLinks desk={desk} passage={passage} />
      <PassageMarks desk={desk} passage={passage} />
      <SourceButton desk={desk} transcriptId={passage.transcript_id} />
    </ItemPage>
  )
}

interface PassageProps {
  /**
   * Used for the desk's project as well as for its actions: each part takes the project id or the
   * transcripts from here.
   */
  desk: StudioDesk
  passage: Annotation
}

/** Only the mark that was pressed is sent: another one may be on its way. */
function PassageMarks({ desk, passage: { id, flags, in_quote_bank } }: PassageProps) {
  // The patch type is taken from the third parameter of the update call, so it follows the API. A
  // tick on one flag sends an object with that flag alone, and the quotation box sends only
  // in_quote_bank. The checkboxes have no state of their own: they show what the passage holds.
  const change = (patch: Parameters<typeof api.annotations.update>[2]) =>
    void desk.change(() => api.annotations.update(desk.project.id, id, patch))
  return (
    <div className={styles.marks}>
      <Section title="Flags">
        {FLAGS.map((flag) => (
          <label key={flag}>
            <input
              type="checkbox"
              checked={flags[flag]}
              onChange={({ target }) => change({ flags: { [flag]: target.checked } })}
            />
            {ANNOTATION_FLAG_LABELS[flag]}
          </label>
        ))}
      </Section>
      <Section title="Saved quotation">
        <label>
          <input
            type="checkbox"
            checked={in_quote_bank}
            onChange={({ target }) => change({ in_quote_bank: target.checked })}
          />
          Keep this passage as a saved quotation
        </label>
      </Section>
    </div>
  )
}

function SourceButton({ desk, transcriptId }: { desk: StudioDesk; transcriptId: string }) {
  // A passage may name a transcript that the project does not list. The button then stays visible
  // but disabled, as selecting it would lead nowhere.
  const isThere = desk.project.transcripts.some(({ id }) => id === transcriptId)
  return (
    <div>
      <button
        type="button"
        className={buttons.button}
        disabled={!isThere}
        onClick={() => desk.select({ kind: 'transcript', id: transcriptId })}
      >
        <Icon name="transcript" size={14} />
        Open source transcript
      </button>
    </div>
  )
}

/** The codes and themes that a passage is linked to. All but a group theme, which it has through a personal one, can be taken off it. */
function PassageLinks({ desk, passage }: PassageProps) {
  // The themes are held as names, not as ids. The personal and the group theme are also selected
  // by that name, whereas a coding theme has to be looked up for its id first.
  const { id, code_ids, theme, pet, get } = passage
  const { id: projectId } = desk.project
  const codes = useCodes(projectId).value
  // The names must be equal, case included. While the themes load, or when none has this name, the
  // link still shows its name and can be taken off, but it cannot be opened.
  const linked = useThemes(projectId).value?.find(({ name }) => name === theme)
  // Holds a count check or one of the names, so it is good only for a yes or no. Each kind of link
  // that is drawn below has to be part of it, or the "Not linked" line would stand above a link.
  const isLinked = code_ids.length > 0 || theme || pet || get
  // These props go on the list and not on a row, because a row vanishes together with its pressed
  // button when the link is taken off.
  const steady = useSteadyFocus<HTMLUListElement>()
  return (
    <Section title="Links">
      {!isLinked && <p>Not linked to a code or theme yet.</p>}
      <ul className={styles.links} {...steady}>
        {code_ids.map((codeId) => {
          // A code id without a record, also while the codes are loading, still gets a row under a
          // substitute name. It keeps the real id, so the link can be taken off all the same.
          const code = recordIn(codes, codeId) ?? { id: codeId, name: 'Unavailable code' }
          return (
            <PassageLink
              key={codeId}
              kind="Code"
              name={code.name}
              open={() => desk.select({ kind: 'code', id: codeId })}
              remove={() => takeCodeOff(desk, id, code)}
            />
          )
        })}
        {theme && (
          <PassageLink
            kind="Theme"
            name={theme}
            open={linked && (() => desk.select({ kind: 'theme', id: linked.id }))}
            remove={() => takeThemeOff(desk, passage, 'theme')}
          />
        )}
        {pet && (
          <PassageLink
            kind="Personal theme"
            name={pet}
            open={() => desk.select({ kind: 'pet', id: pet })}
            remove={() => takeThemeOff(desk, passage, 'pet')}
          />
        )}
        {get && (
          <PassageLink
            kind="Group theme"
            name={get}
            open={() => desk.select({ kind: 'get', id: get })}
          />
        )}
      </ul>
    </Section>
  )
}

interface PassageLinkProps {
  kind: string
  name: string
  /** None while there is nothing of that name any more. */
  open: (() => void) | undefined
  /**
   * Left out for a link that cannot be taken off here, which then has no × button.
   */
  remove?: () => Promise<void>
}

/**
 * The name is a button that is disabled when there is nothing to open. The × carries the name in
 * its label, since several of them in one list would otherwise sound alike to a screen reader.
 */
const PassageLink = ({ kind, name, open, remove }: PassageLinkProps) => (
  <li>
    <button type="button" disabled={!open} onClick={open}>
      {kind}: {name}
    </button>
    {remove && (
      <button
        type="button"
        aria-label={`Take “${name}” off this passage`}
        title="Take it off this passage"
        className={buttons.icon}
        onClick={firstClick(() => void remove())}
      >
        ×
      </button>
    )}
  </li>
)

/**
 * The time is handed down by the page, so the line under the title and this panel show the same
 * one.
 */
const PassageDetails = ({ desk, passage, time }: PassageProps & { time: string }) => (
  <>
    <h2>Passage context</h2>
    <Detail title="Source">
      <DetailRows
        rows={{
          Transcript: passage.transcript_title,
          Line: passage.line_number,
          Time: time,
          Participant: whoSaysIn(desk.project.transcripts, passage),
          Speaker: passage.speaker,
        }}
      />
    </Detail>
    <DetailText title="Memo" text={passage.memo} />
    <DetailText title="Note" text={passage.note_text} />
  </>
)
