import type { Annotation } from '../../shared/coding/annotations'

/** Looks extracts up by a key of theirs. Each list of them is gone through once, however much is looked up in it. */
function indexed(keysOf: (annotation: Annotation) => readonly string[]) {
  const indexes = new WeakMap<readonly Annotation[], ReadonlyMap<string, readonly Annotation[]>>()
  return (annotations: readonly Annotation[] | undefined, key: string): readonly Annotation[] => {
    if (!annotations) return []
    const index = indexes.get(annotations) ?? indexOf(annotations, keysOf)
    indexes.set(annotations, index)
    return index.get(key) ?? []
  }
}

/** All that was coded with a code. */
export const extractsWith = indexed(({ code_ids }) => code_ids)

/** All that was coded in an interview. */
export const extractsIn = indexed(({ transcript_id }) => [transcript_id])

/** All that a personal theme was made of, by its name. */
export const extractsOfPet = indexed(({ pet }) => (pet ? [pet] : []))

/** All that was linked to a theme of the simple list, by its name. */
export const extractsOfTheme = indexed(({ theme }) => (theme ? [theme] : []))

/** All that belongs to a group theme without a personal theme between them, by its name. */
export const extractsOfGet = indexed(({ get }) => (get ? [get] : []))

function indexOf(
  annotations: readonly Annotation[],
  keysOf: (annotation: Annotation) => readonly string[],
): Map<string, Annotation[]> {
  const index = new Map<string, Annotation[]>()
  for (const annotation of annotations) {
    for (const key of keysOf(annotation)) {
      const found = index.get(key)
      if (found) found.push(annotation)
      else index.set(key, [annotation])
    }
  }
  return index
}
