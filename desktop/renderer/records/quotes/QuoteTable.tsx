/*
 * Draws the quotations it is given as a table, in the order of the rows, and keeps no state of its
 * own. Each row brings its own mark function, which goes to the star: a click leaves through it,
 * and the table shows the result when new rows come in. A line number comes from the row's place,
 * or else from the quotation itself. The link to the transcript and the L column take it the same
 * way, so the number in sight is the one the editor's address gets.
 */
import { Link } from 'react-router'
import type { Annotation } from '../../../shared/coding/annotations'
import { personSaying } from '../../../shared/speakers/whoSays'
import { LongText } from '../../frame/controls/LongText'
import text from '../../frame/controls/text.module.css'
import { languageOf } from '../../study/languageOf'
import { editorAddress } from '../../transcript/editorAddress'
import type { QuotationProps } from './QuotationCard'
import styles from './QuoteTable.module.css'
import { Star } from './Star'

interface QuoteTableProps {
  /**
   * The quotation's id is the React key of its row, so one quotation must not be in here twice.
   */
  rows: readonly QuotationProps[]
  /**
   * Asked for each row at every render, so it should be cheap. An empty answer leaves the cell
   * empty, without a tooltip.
   */
  codeNames: (quotation: Annotation) => string
  /**
   * Empty for a quotation without a theme, if the cell is to stay blank: the words "(no theme)"
   * come from headingOf, which the table doesn't use.
   */
  themeNames: (quotation: Annotation) => string
}

/** Of any length, and whole in its tooltip. An empty cell stays empty. */
const name = (words: string) =>
  words && (
    <span title={words} className={text.twoLines}>
      {words}
    </span>
  )

/** Saved quotations, one line of facts each. */
export const QuoteTable = ({ rows, codeNames, themeNames }: QuoteTableProps) => (
  <div className={styles.frame}>
    <table className={styles.table}>
      <thead>
        <tr>
          <th>
            <span className={text.forSpeech}>Favourite</span>
          </th>
          <th>Quote</th>
          <th>Participant</th>
          <th>Transcript</th>
          <th>L</th>
          <th>Codes</th>
          <th>Theme</th>
          <th title="Strength">★</th>
        </tr>
      </thead>
      <tbody>
        {rows.map(({ projectId, quotation, said, place, mark }) => (
          <tr key={quotation.id}>
            <td>
              <div className={styles.marks}>
                <Star quotation={quotation} mark={mark} />
                {quotation.color && (
                  <span className={styles.dot} style={{ background: quotation.color }} />
                )}
              </div>
            </td>
            <td className={styles.quote}>
              <LongText text={quotation.quote}>
                {(cut) => (
                  <span lang={languageOf(quotation)} className={cut}>
                    “{quotation.quote}”
                  </span>
                )}
              </LongText>
            </td>
            <td>{name(personSaying(said))}</td>
            <td>
              <Link
                to={editorAddress(projectId, quotation.transcript_id, {
                  line: place?.line_number ?? quotation.line_number,
                  letter: quotation.quote_start,
                })}
                title={quotation.transcript_title}
                className={text.twoLines}
              >
                {quotation.transcript_title || 'transcript'}
              </Link>
            </td>
            <td>{place?.line_number ?? quotation.line_number}</td>
            <td>{name(codeNames(quotation))}</td>
            <td>{name(themeNames(quotation))}</td>
            <td>{quotation.strength}</td>
          </tr>
        ))}
      </tbody>
    </table>
  </div>
)
