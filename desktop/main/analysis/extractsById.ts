import type { Annotation } from '../../shared/annotations'
import { byId } from '../../shared/byId'
import { annotationsPath } from '../store/analysisFolder'
import { versionOf } from '../store/jsonFiles'
import { listAnnotations } from './annotations'

type Extracts = ReadonlyMap<string, Readonly<Annotation>>

let kept: { path: string; version: string | undefined; extracts: Extracts } | undefined

/**
 * For workspaces, which look up their extracts with every save: parsed once for as long as their file
 * stays the same, and shared, so that nobody may change them.
 */
export function extractsById(projectId: string): Extracts {
  const path = annotationsPath(projectId)
  const version = versionOf(path)
  if (!kept || kept.path !== path || kept.version !== version) {
    kept = { path, version, extracts: byId(listAnnotations(projectId)) }
  }
  return kept.extracts
}
