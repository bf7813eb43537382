export type Cell = string | number | null | undefined

interface CsvForm {
  /** Otherwise only cells that hold a double quote, a comma or the end of a line. */
  quoteAll: boolean
  lineEnd: '\n' | '\r\n'
}

/** A table as spreadsheets open it: in UTF-8, and with no text taken for a formula. */
export function csvText(
  rows: readonly (readonly Cell[])[],
  { quoteAll, lineEnd }: CsvForm,
): string {
  const cellText = (cell: Cell): string => {
    const text = String(cell ?? '').replace(/^\s*[=+@-]/, "'$&")
    return quoteAll || /[",\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text
  }
  return `\uFEFF${rows.map((row) => row.map(cellText).join(',')).join(lineEnd)}`
}
