import type { DiaryEdit } from './diary/diaryDraft'

/** By key: the project's id, a colon, and what the draft is of. */
const drafts = new Map<string, DiaryEdit>()

/** Makes the main process ask before the page goes, and its drafts with it. */
function warnBeforeClose(event: BeforeUnloadEvent): void {
  event.preventDefault()
  event.returnValue = ''
}

function syncWarning(): void {
  if (drafts.size > 0) addEventListener('beforeunload', warnBeforeClose)
  else removeEventListener('beforeunload', warnBeforeClose)
}

/** What was written in the diary and not saved yet. It lives as long as the page. */
export const diaryDrafts = {
  get: (key: string): DiaryEdit | undefined => drafts.get(key),
  /** Those whose keys begin so. */
  keys: (start: string): string[] => [...drafts.keys()].filter((key) => key.startsWith(start)),
  set(key: string, draft: DiaryEdit): void {
    drafts.set(key, draft)
    syncWarning()
  },
  remove(key: string): void {
    drafts.delete(key)
    syncWarning()
  },
  removeProject(projectId: string): void {
    for (const key of diaryDrafts.keys(`${projectId}:`)) drafts.delete(key)
    syncWarning()
  },
}
