import type { Annotation } from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import type { DiaryLink } from '../../../shared/records/diary'
import type { SearchOption } from '../../frame/menus/SearchMenuPanel'
import { LINK_KIND_LABELS } from './diaryWords'

/** A part of the analysis that an entry can lead to. */
export interface LinkTarget extends DiaryLink, SearchOption {
  label: string
  /** Where the study opens with it. */
  address: string
  /** What it was called before. */
  formerly?: readonly string[] | undefined
}

interface Analysis {
  pets: readonly { name: string }[]
  gets: readonly { name: string }[]
  codes: readonly Pick<Code, 'id' | 'name' | 'previous_names'>[]
  themes: readonly { id: string; name: string }[]
  annotations: readonly Pick<Annotation, 'id' | 'quote' | 'in_quote_bank'>[]
}

const LONGEST_QUOTE = 60

export function linkTargets(projectId: string, analysis: Analysis): LinkTarget[] {
  const { pets, gets, codes, themes, annotations } = analysis
  const target = (kind: DiaryLink['kind'], ref: string, label: string, id = ref): LinkTarget => ({
    ...{ kind, ref, value: linkKey({ kind, ref }), label },
    address: `/projects/${projectId}/studio?kind=${kind}&ref=${encodeURIComponent(id)}`,
  })
  const named = (kind: DiaryLink['kind'], items: readonly { id?: string; name: string }[]) =>
    items.map(({ id, name }) => target(kind, name, `${LINK_KIND_LABELS[kind]}: ${name}`, id))
  return [
    ...named(
      'pet',
      pets.map(({ name }) => ({ name })),
    ),
    ...named(
      'get',
      gets.map(({ name }) => ({ name })),
    ),
    ...codes.map(({ id, name, previous_names: formerly }) => ({
      ...target('code', name, `${LINK_KIND_LABELS.code}: ${name}`, id),
      formerly,
    })),
    ...named('theme', themes),
    ...annotations
      .filter(({ in_quote_bank }) => in_quote_bank)
      .map(({ id, quote }) => target('quote', id, `Quote: “${opening(quote)}”`)),
  ]
}

const opening = (quote: string): string =>
  quote.length > LONGEST_QUOTE ? `${quote.slice(0, LONGEST_QUOTE)}…` : quote

export const linkKey = ({ kind, ref }: DiaryLink): string => `${kind}:${ref}`

/** What a link leads to, also when that has another name now. */
export const targetOf = (targets: readonly LinkTarget[], link: DiaryLink): LinkTarget | undefined =>
  targets.find(({ value }) => value === linkKey(link)) ??
  targets.find(({ kind, formerly }) => kind === link.kind && formerly?.includes(link.ref))

/** What a link leads to, in a word; a quotation is known only by its id, which says nothing. */
export const linkName = ({ kind, ref }: DiaryLink): string =>
  kind === 'quote' ? LINK_KIND_LABELS.quote : ref

/** What a link is called when its end isn't known. */
export const linkLabel = ({ kind, ref }: DiaryLink): string => `${LINK_KIND_LABELS[kind]}: ${ref}`
