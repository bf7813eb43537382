/** A diary entry's text, parted into the passage it begins with and the reflection. */
export interface QuotedReflection {
  quote?: string
  line?: number
  time?: string
  rest: string
}

/** Words chosen in an interview, with their place as far as it is known. */
export interface ReflectionQuote {
  text: string
  line?: number
  time?: string
}

/** Writes what `readQuotedReflection` reads. */
export function reflectionText(text: string, quote?: ReflectionQuote): string {
  if (!quote) return text
  const place = [quote.line && `line ${quote.line}`, quote.time].filter(Boolean).join(', ')
  return `“${quote.text}”${quote.line ? ` (${place})` : ''}\n\n${text}`
}

/** No passage has a blank line: a text that begins with a word in quotation marks may well have paragraphs. */
const QUOTED = /^“((?:(?!\n\n).)+?)”(?: \(line (\d+)(?:, ([\d:]+))?\))?\n\n(.*)$/s

/** Reads “passage” (line 12, 03:25), a blank line and the reflection; any other text is all reflection. */
export function readQuotedReflection(text: string): QuotedReflection {
  const [, quote, line, time, rest] = QUOTED.exec(text.trim()) ?? []
  if (!quote) return { rest: text.trim() }
  return {
    quote,
    ...(line && { line: Number(line) }),
    ...(time && { time }),
    rest: rest?.trim() ?? '',
  }
}
