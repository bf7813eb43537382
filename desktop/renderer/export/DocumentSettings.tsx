/*
 * Draws the settings that a study's documents share, in three sections for names, look and
 * pictures. None of the sections holds state: they show what stands in the desk's `style` and hand
 * `patchStyle` just the one field that was changed. The new style then comes back through the
 * desk's props, so a choice in one section can alter the words of another: `anonymised`, switched
 * under Names, also decides what Pictures says. Look asks `paperFace` as well, to tell when
 * another face has to stand in for the chosen one.
 */
import { Link } from 'react-router'
import { EXPORT_FONT_FAMILIES } from '../../shared/export/exportStyle'
import { ChoiceRow } from '../frame/controls/ChoiceRow'
import { Icon } from '../frame/controls/Icon'
import { Select } from '../frame/controls/Select'
import { Switch } from '../frame/controls/Switch'
import text from '../frame/controls/text.module.css'
import { paperFace } from '../paper/document/paperFace'
import styles from './DocumentSettings.module.css'
import type { ExportDesk } from './useExportDesk'

/** What all documents of a study have in common. */
export const DocumentSettings = ({ desk }: { desk: ExportDesk }) => (
  <div className={styles.settings}>
    <Names {...desk} />
    <Look {...desk} />
    <Pictures {...desk} />
  </div>
)

/**
 * React writes a boolean `data-` attribute out as "true" or "false", so `data-anonymised` is there
 * in both states and a style rule has to match its value, not its presence. The `{' '}` keeps a
 * space before the link, which JSX would drop at the line break.
 */
const Names = ({ project, style, patchStyle }: ExportDesk) => (
  <section aria-label="Names">
    <h2>Names</h2>
    <Switch
      label="Use pseudonyms in every export"
      title="Every document and table below: transcript text, speaker labels, quotations, statements and memos go through the pseudonym map. Refused until the map is applied, or while it is empty."
      checked={style.anonymised}
      change={(anonymised) => patchStyle({ anonymised })}
    />
    <p className={text.small}>
      The pseudonym map itself is never exported.{' '}
      <Link to={`/projects/${project.id}/pseudonyms`}>Manage pseudonyms</Link>
    </p>
    <p className={styles.state} data-anonymised={style.anonymised}>
      <Icon name="shield" />
      {style.anonymised
        ? 'Pseudonyms applied: still review before sharing.'
        : 'Original names: check before sharing, or switch on pseudonyms above.'}
    </p>
  </section>
)

/** Points. */
const FONT_SIZES = [9, 10, 11, 12, 13, 14]

/**
 * The keys are the values of `style.wordStyle`. Look reads this table and the hints by them, so
 * another page style needs an entry in both and a place in the `keys` of the ChoiceRow.
 */
const PAGES = { styled: 'Styled', plain: 'Plain' }
const PAGES_HINTS = {
  plain:
    'Word’s own styles and nothing fixed, ready for a template of your own: a title and one line, then the words, with only the page number in the foot. PDFs and printed pages are plain too, as shown beside each card.',
  styled:
    'The Kelpwick style: a title page, a running line and the words given the room, in Word, PDFs and printed pages alike, as shown beside each card.',
}

/**
 * A select gives its value as text, so the font size goes through `Number`: choosing "11 pt" gives
 * '11' and stores 11. Without that the style would hold a string where a number is expected. The
 * hint on pages stands in a polite live region, so a screen reader hears it change with the
 * choice.
 */
function Look({ style, patchStyle }: ExportDesk) {
  // `chosen` is the face asked for and `used` the one that PDFs and printed pages get. While they
  // are equal the note at the foot stays away. `stack` is the CSS font list, which lets the select
  // show its value in the face itself.
  const { chosen, used, stack } = paperFace(style.fontFamily)
  return (
    <section aria-label="Look of documents" className={styles.look}>
      <h2>Documents</h2>
      <div>
        <div className={styles.face}>
          <Select
            aria-label="Reading face"
            style={{ fontFamily: stack }}
            value={style.fontFamily}
            onChange={({ target }) => patchStyle({ fontFamily: target.value })}
          >
            {EXPORT_FONT_FAMILIES.map((family) => (
              <option key={family} style={{ fontFamily: paperFace(family).stack }}>
                {family}
              </option>
            ))}
          </Select>
          <Select
            aria-label="Font size"
            value={style.fontSize}
            onChange={({ target }) => patchStyle({ fontSize: Number(target.value) })}
          >
            {FONT_SIZES.map((size) => (
              <option key={size} value={size}>{`${size} pt`}</option>
            ))}
          </Select>
        </div>
        <p className={text.small}>
          The face the participants' words are set in, in every document, PDF and printed page.
        </p>
      </div>
      <div>
        <ChoiceRow
          label="Pages"
          keys={['styled', 'plain']}
          value={style.wordStyle}
          name={(key) => PAGES[key]}
          onChoose={(wordStyle) => patchStyle({ wordStyle })}
        />
        <p aria-live="polite" className={text.small}>
          {PAGES_HINTS[style.wordStyle]}
        </p>
      </div>
      {used !== chosen && (
        <p className={text.small}>
          {`${chosen} is not on this Mac, so PDFs and printed pages use ${used}. Word documents ask for ${chosen} wherever they are opened.`}
        </p>
      )}
    </section>
  )
}

/**
 * Only the words depend on `anonymised`; the switch stays usable either way, so pictures can be
 * chosen again after pseudonyms were switched on.
 */
const Pictures = ({ style, patchStyle }: ExportDesk) => (
  <section aria-label="Pictures">
    <h2>Pictures</h2>
    <Switch
      label="Include participant pictures"
      checked={style.includePictures}
      change={(includePictures) => patchStyle({ includePictures })}
    />
    <p className={text.small}>
      {style.anonymised
        ? 'Off with pseudonyms unless you choose it: a made picture can carry identifying features, such as skin tone, hair or a head covering.'
        : 'Beside each participant’s name, on the title page and beside quotations. Your own picture is never used.'}
    </p>
  </section>
)
