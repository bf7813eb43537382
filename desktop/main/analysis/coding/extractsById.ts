import type { Annotation } from '../../../shared/coding/annotations'
import { byId } from '../../../shared/plain/byId'
import { listAnnotations } from './annotations'

type Extracts = ReadonlyMap<string, Readonly<Annotation>>

const latest = new WeakMap<object, Extracts>()

/** For whoever knows extracts by their ids, such as workspaces with every save. */
export function extractsById(projectId: string): Extracts {
  const annotations = listAnnotations(projectId)
  const extracts = latest.get(annotations) ?? byId(annotations)
  latest.set(annotations, extracts)
  return extracts
}
