import styles from './NoteText.module.css'

/** The words of a note. One that begins with a passage and goes on shows that as a quotation. */
export function NoteText({ text }: { text: string }) {
  const paragraphs = text
    .split(/\n{2,}/)
    .map((paragraph) => paragraph.trim())
    .filter(Boolean)
  const isQuoted = paragraphs.length > 1 && paragraphs[0]?.startsWith('“')
  return (
    <span className={styles.note}>
      {paragraphs.map((paragraph, index) => (
        <span
          // biome-ignore lint/suspicious/noArrayIndexKey: a paragraph has no other name.
          key={index}
          className={isQuoted && index === 0 ? styles.quotation : undefined}
        >
          {paragraph}
        </span>
      ))}
    </span>
  )
}
