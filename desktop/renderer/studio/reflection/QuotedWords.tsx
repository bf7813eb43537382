import type { PlacedQuote } from './keepReflection'
import styles from './QuotedWords.module.css'

interface QuotedWordsProps {
  quote: PlacedQuote
  onDrop: () => void
}

export const QuotedWords = ({ quote, onDrop }: QuotedWordsProps) => (
  <figure data-kw-reflection-quote="" className={styles.quote}>
    <blockquote>“{quote.text}”</blockquote>
    {quote.line !== undefined && (
      <figcaption>{[`Line ${quote.line}`, quote.time].filter(Boolean).join(' · ')}</figcaption>
    )}
    <button type="button" aria-label="Leave these words out" onClick={onDrop}>
      ×
    </button>
  </figure>
)
