/** Puts the caret behind the words that are chosen in a text field: still chosen, they would give way to the next key. */
export function letGoOfWords(field: Element | null): void {
  if (!(field instanceof HTMLTextAreaElement)) return
  field.setSelectionRange(field.selectionEnd, field.selectionEnd)
}
