import type { Annotation } from './annotations'
import type { Code } from './codes'

type Extract = Pick<Annotation, 'theme' | 'code_ids'>

/** The themes that extracts belong to by themselves or through their codes, each once. */
export function themesOf(extracts: readonly Extract[], codes: readonly Code[]): string[] {
  const linked = (codeId: string) => codes.find(({ id }) => id === codeId)?.linked_theme
  const themes = extracts.flatMap(({ theme, code_ids }) => [theme, ...code_ids.map(linked)])
  return [...new Set(themes.flatMap((theme) => theme || []))]
}
