/** Selects all that stands in a field; of a long text, the beginning shows. */
export function selectAll(field: HTMLInputElement | null): void {
  field?.select()
  if (field) field.scrollLeft = 0
}
