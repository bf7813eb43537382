/*
 * Draws the front page of a document from its description and leaves out whatever line is empty.
 * The title is worked out first, because the study and the kind are printed only where they differ
 * from it: the same words never stand above or below themselves.
 */
import type { PaperDocument } from '../document/documentModel'
import { titleOf } from '../document/paperDocument'
import styles from './title.module.css'

interface TitlePageProps extends Pick<PaperDocument, 'description'> {
  scale: number
}

/** What a document is, whose words it holds, and under which names. */
export function TitlePage({ description, scale }: TitlePageProps) {
  const { study, kind, note, picture_for = '', pictures } = description
  const title = titleOf(description)
  // A key without a picture gives undefined, and the page is then drawn without an image.
  const picture = pictures[picture_for]
  return (
    <div className={styles.page} style={{ zoom: scale }}>
      {picture && <img className={styles.picture} src={picture} alt="" />}
      {study && study !== title && <p className={styles.study}>{study}</p>}
      <h1 className={styles.title}>{title}</h1>
      {kind && kind !== title && <p className={styles.kind}>{kind}</p>}
      <dl className={styles.details}>
        {description.details.map(
          ([label, value]) =>
            value && (
              <div key={label}>
                <dt>{label}</dt>
                <dd>{value}</dd>
              </div>
            ),
        )}
      </dl>
      {note && <p className={styles.note}>{note}</p>}
    </div>
  )
}
