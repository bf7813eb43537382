import { ANNOTATION_FLAG_LABELS, type Annotation } from '../../../shared/coding/annotations'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import { Section } from '../../frame/controls/Section'
import { recordIn } from '../../study/recordIn'
import { useAnnotations, useCodes, useThemes } from '../../study/useStored'
import { NothingChosen } from '../NothingChosen'
import type { StudioDesk } from '../StudioDesk'
import { Detail, DetailLink, DetailRows, DetailText } from './Details'
import { ItemPage, type LibraryItemProps } from './ItemPage'
import styles from './QuotationPage.module.css'
import { FLAGS } from './QuoteCards'

/** One passage, whether it is a saved quotation or not: what it is marked with, and what it is linked to. */
export function QuotationPage({ desk, id }: LibraryItemProps) {
  const annotations = useAnnotations(desk.project.id).value
  const passage = recordIn(annotations, id)
  if (!passage) return annotations && <NothingChosen />
  const { participant_pseudonym: named, transcript_title, line_number, timestamp } = passage
  const place = [
    transcript_title || 'transcript',
    `line ${line_number}`,
    timestamp && `[${timestamp}]`,
    passage.speaker,
  ]
  return (
    <ItemPage
      desk={desk}
      kind="Passage"
      title={`Quotation from ${named || 'participant'}`}
      about={place.filter(Boolean).join(' · ')}
      details={<PassageDetails desk={desk} passage={passage} />}
    >
      <blockquote
        className={styles.quote}
        style={{ borderInlineStartColor: passage.color || undefined }}
      >
        “{passage.quote}”
      </blockquote>
      <PassageMarks desk={desk} passage={passage} />
      <SourceButton desk={desk} transcriptId={passage.transcript_id} />
    </ItemPage>
  )
}

interface PassageProps {
  desk: StudioDesk
  passage: Annotation
}

/** Only the mark that was pressed is sent: another one may be on its way. */
function PassageMarks({ desk, passage: { id, flags, in_quote_bank } }: PassageProps) {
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

function PassageDetails({ desk, passage }: PassageProps) {
  const { code_ids, theme, pet, get } = passage
  const codes = useCodes(desk.project.id).value
  const themes = useThemes(desk.project.id).value ?? []
  const isLinked = code_ids.length > 0 || theme || pet || get
  function openTheme() {
    const linked = themes.find(({ name }) => name === theme)
    if (linked) desk.select({ kind: 'theme', id: linked.id })
  }
  return (
    <>
      <h2>Passage context</h2>
      <Detail title="Source">
        <DetailRows
          rows={{
            Transcript: passage.transcript_title,
            Line: passage.line_number,
            Time: passage.timestamp,
            Participant: passage.participant_pseudonym,
            Speaker: passage.speaker,
          }}
        />
      </Detail>
      <Detail title="Links">
        {code_ids.map((id) => (
          <DetailLink
            key={id}
            name={`Code: ${recordIn(codes, id)?.name ?? ''}`}
            open={() => desk.select({ kind: 'code', id })}
          />
        ))}
        {theme && <DetailLink name={`Theme: ${theme}`} open={openTheme} />}
        {pet && (
          <DetailLink
            name={`Personal theme: ${pet}`}
            open={() => desk.select({ kind: 'pet', id: pet })}
          />
        )}
        {get && (
          <DetailLink
            name={`Group theme: ${get}`}
            open={() => desk.select({ kind: 'get', id: get })}
          />
        )}
        {!isLinked && <p>Not linked to a code or theme yet.</p>}
      </Detail>
      <DetailText title="Memo" text={passage.memo} />
      <DetailText title="Note" text={passage.note_text} />
    </>
  )
}
