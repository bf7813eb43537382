import type { Annotation } from '../../shared/coding/annotations'

const indexes = new WeakMap<readonly Annotation[], ReadonlyMap<string, readonly Annotation[]>>()

/** All that was coded with a code. A list of extracts is gone through once, however many codes are looked up in it. */
export function extractsWith(
  annotations: readonly Annotation[] | undefined,
  codeId: string,
): readonly Annotation[] {
  if (!annotations) return []
  const index = indexes.get(annotations) ?? byCode(annotations)
  indexes.set(annotations, index)
  return index.get(codeId) ?? []
}

function byCode(annotations: readonly Annotation[]): Map<string, Annotation[]> {
  const index = new Map<string, Annotation[]>()
  for (const annotation of annotations) {
    for (const id of annotation.code_ids) {
      const coded = index.get(id)
      if (coded) coded.push(annotation)
      else index.set(id, [annotation])
    }
  }
  return index
}
