/** By what the researcher calls them. A name that was deleted holds back all that is typed after it: so this says which. */
export function refuseUnnamed(kinds: Record<string, readonly { name: string }[]>): void {
  for (const [kind, records] of Object.entries(kinds)) {
    if (records.every(({ name }) => name.trim())) continue
    throw new Error(`Give the ${kind} without a name one. Your writing is kept, and saved with it.`)
  }
}
