import { keepEqual } from '../../../shared/plain/keepEqual'
import { shortened } from '../../../shared/plain/shortened'
import type {
  DiaryEntry,
  DiaryPatch,
  NewDiaryEntry,
  SupervisionLink,
} from '../../../shared/records/diary'

/** What the writing box holds. An entry's moment in a recording is none of its business. */
export type DiaryDraft = Omit<DiaryEntry, 'id' | 'created_at' | 'updated_at' | 'at'>

/** Writing that isn't saved, with what it began from. */
export interface DiaryEdit {
  draft: DiaryDraft
  origin: DiaryDraft
}

export const emptyDraft: DiaryDraft = {
  title: '',
  text: '',
  tags: [],
  transcript_id: '',
  links: [],
}

export const draftOf = ({ title, text, tags, transcript_id, links, supervision }: DiaryEntry) => ({
  ...{ title, text, tags, transcript_id, links },
  ...(supervision && { supervision }),
})

const changedFields = ({ draft, origin }: DiaryEdit): (keyof DiaryDraft)[] => {
  const all = Object.keys({ ...origin, ...draft }) as (keyof DiaryDraft)[]
  return all.filter((name) => keepEqual(origin[name], draft[name]) !== origin[name])
}

export const isChanged = (edit: DiaryEdit): boolean => changedFields(edit).length > 0

/** Goes on from an entry as it is stored by now, which may have been filed elsewhere meanwhile. */
export function resume(edit: DiaryEdit, stored: DiaryDraft): DiaryEdit {
  const { draft, origin } = edit
  const changed = Object.fromEntries(changedFields(edit).map((name) => [name, draft[name]]))
  const added = draft.tags.filter((tag) => !origin.tags.includes(tag))
  const kept = stored.tags.filter((tag) => draft.tags.includes(tag) || !origin.tags.includes(tag))
  return {
    draft: { ...stored, ...changed, tags: [...new Set([...kept, ...added])] },
    origin: stored,
  }
}

/** Shown as the kind of the entry. */
const SUPERVISION = 'supervision'

export const isForSupervision = ({ tags }: Pick<DiaryDraft, 'tags'>): boolean =>
  tags.includes(SUPERVISION)

/** Under supervision, at its earlier place if it had one. */
export const forSupervision = (draft: DiaryDraft, link: SupervisionLink): DiaryDraft => ({
  ...draft,
  tags: [...new Set([...draft.tags, SUPERVISION])],
  supervision: draft.supervision ?? link,
})

/** Its place under supervision goes only when it is saved, so that a slip can be taken back. */
export const asReflection = (draft: DiaryDraft): DiaryDraft => ({
  ...draft,
  tags: draft.tags.filter((tag) => tag !== SUPERVISION),
})

/** Tags of the application's own making: they stay with their entry, and nobody sees them. */
const APP_TAGS = ['studio-notes']

export const ownTags = (tags: readonly string[]): string[] =>
  tags.filter((tag) => !APP_TAGS.includes(tag))

/** What is typed between commas. */
export const typedTags = (typed: string): string[] =>
  ownTags([...new Set(typed.split(',').map((tag) => tag.trim()))]).filter(Boolean)

/** In place of the tags that could be seen. */
export const withTypedTags = (draft: DiaryDraft, typed: string): DiaryDraft => ({
  ...draft,
  tags: [...draft.tags.filter((tag) => APP_TAGS.includes(tag)), ...typedTags(typed)],
})

/** A prompt stands on its own, with room to answer it. */
export function withPrompt(draft: DiaryDraft, prompt: string): DiaryDraft {
  const before = draft.text.trimEnd()
  return { ...draft, text: `${before}${before && '\n\n'}${prompt}\n\n` }
}

/** The first line names what has no title. */
export const titleFromText = (text: string): string =>
  shortened(text.trim().split('\n', 1).join('').trimEnd(), 76)

const titleOf = ({ title, text }: DiaryDraft, earlier = ''): string =>
  title.trim() || earlier || titleFromText(text)

export function newEntry(draft: DiaryDraft): NewDiaryEntry {
  const { supervision = { meeting_id: '', part: 'bring' }, ...fields } = draft
  return { ...fields, title: titleOf(draft), ...(isForSupervision(draft) && { supervision }) }
}

/** Only what was changed: the rest may have been changed elsewhere meanwhile. */
export function entryChanges({ draft, origin }: DiaryEdit): DiaryPatch {
  const isTakenOut = isForSupervision(origin) && !isForSupervision(draft)
  const next: DiaryDraft = {
    ...draft,
    title: titleOf(draft, origin.title),
    supervision: isTakenOut ? undefined : draft.supervision,
  }
  const changed = changedFields({ draft: next, origin })
  return Object.fromEntries(changed.map((name) => [name, next[name] ?? null]))
}
