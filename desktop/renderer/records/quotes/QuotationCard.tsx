/*
 * Draws one saved quotation as a card: its words, its source with a link into the transcript, its
 * codes and filings, and the controls for its marks. The card keeps no state of its own. A control
 * passes the id and a patch with the changed field to the mark function, and the result shows when
 * a new quotation comes in through the props.
 */
import { Link } from 'react-router'
import {
  ANNOTATION_FLAG_LABELS,
  type Annotation,
  type QuotationPlace,
} from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import type { Said } from '../../../shared/speakers/whoSays'
import buttons from '../../frame/controls/buttons.module.css'
import { ColorDot } from '../../frame/controls/ColorDot'
import { LongText } from '../../frame/controls/LongText'
import { Select } from '../../frame/controls/Select'
import { firstClick } from '../../frame/firstClick'
import { languageOf } from '../../study/languageOf'
import { recordIn } from '../../study/recordIn'
import { editorAddress } from '../../transcript/editorAddress'
import { CodeChip } from '../cards/CodeChip'
import chip from '../cards/CodeChip.module.css'
import { sourceFacts } from '../sourceFacts'
import styles from './QuotationCard.module.css'
import { FLAG_KEYS } from './quoteFilters'
import { Star } from './Star'
import type { Mark } from './useMarks'

export interface QuotationProps {
  projectId: string
  quotation: Annotation
  said: Said
  /** Where it stands now, once that is known. */
  place: QuotationPlace | undefined
  /**
   * Undefined as long as no codebook has been read.
   */
  codes: readonly Code[] | undefined
  /**
   * Takes an id and only what changes. A checkbox sends a single flag, so whoever applies the
   * patch has to merge it into the other flags instead of replacing them.
   */
  mark: Mark
}

/** A saved quotation with all its marks. */
export function QuotationCard(props: QuotationProps) {
  const { projectId, quotation, said, place, mark } = props
  // Without a colour tag the card gets neither the coloured border nor the tagged attribute.
  const { id, quote, color = '', memo, transcript_id } = quotation
  return (
    <li
      className={styles.card}
      style={color ? { borderInlineStartColor: color } : undefined}
      data-tagged={color ? true : undefined}
    >
      <LongText text={quote}>
        {(cut) => (
          <div className={styles.said}>
            <blockquote lang={languageOf(quotation)} className={cut}>
              “{quote}”
            </blockquote>
            <Star quotation={quotation} mark={mark} />
            <ColorDot
              color={color}
              title="Colour-tag this quote"
              onChange={(chosen) => mark(id, { color: chosen })}
            />
          </div>
        )}
      </LongText>
      <p className={styles.source}>
        {sourceFacts(
          said,
          `L${place?.line_number ?? quotation.line_number}`,
          place?.timestamp ?? '',
          place?.found === false ? 'words changed' : '',
        )}
        {' · '}
        <Link
          to={editorAddress(projectId, transcript_id, {
            line: place?.line_number ?? quotation.line_number,
            letter: quotation.quote_start,
          })}
        >
          open transcript
        </Link>
      </p>
      <Labels {...props} />
      <div className={styles.marks}>
        {FLAG_KEYS.filter((flag) => flag !== 'favorite').map((flag) => (
          <label key={flag}>
            <input
              type="checkbox"
              checked={quotation.flags[flag]}
              onChange={({ target }) => mark(id, { flags: { [flag]: target.checked } })}
            />
            {ANNOTATION_FLAG_LABELS[flag]}
          </label>
        ))}
        <button
          type="button"
          className={`${buttons.quiet} ${styles.atEnd}`}
          onClick={firstClick(() => mark(id, { in_quote_bank: false }))}
        >
          Remove from bank
        </button>
      </div>
      {memo && <p className={styles.memo}>Memo: {memo}</p>}
    </li>
  )
}

/** What it was coded with and filed under, and how strong it is. */
function Labels({ quotation, codes, mark }: QuotationProps) {
  // The list of strengths gives text, so “4” is turned into the number 4. Its first option comes
  // out as 0, which is stored as null and so takes the strength away.
  const { id, code_ids, pet, get, theme, strength } = quotation
  // Filings that are not set are dropped: a quotation with only a PET of “Loss” gets the one chip
  // “PET: Loss”. The text is also the key of its chip.
  const names = [pet && `PET: ${pet}`, get && `GET: ${get}`, theme].filter(Boolean)
  return (
    <div className={styles.labels}>
      {code_ids.map((codeId) => {
        // An id that isn't found among the codes draws no chip.
        const code = recordIn(codes, codeId)
        return code && <CodeChip key={codeId} {...code} />
      })}
      {names.map((name) => (
        <span key={name} className={chip.chip}>
          {name}
        </span>
      ))}
      <label className={styles.atEnd}>
        Strength
        <Select
          value={strength ?? ''}
          onChange={({ target }) => mark(id, { strength: Number(target.value) || null })}
        >
          <option value="">: </option>
          {[1, 2, 3, 4, 5].map((number) => (
            <option key={number}>{number}</option>
          ))}
        </Select>
      </label>
    </div>
  )
}
