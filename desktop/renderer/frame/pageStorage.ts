import { isOfDeletedProject } from './deletedProjects'

/** The text under a page storage key; empty when it is missing or storage cannot be read. */
export function read(key: string): string {
  try {
    return localStorage.getItem(key) ?? ''
  } catch {
    return ''
  }
}

/** Every key of the page's storage. */
export function keys(): string[] {
  try {
    return Object.keys(localStorage)
  } catch {
    return []
  }
}

export function safeRemove(key: string): void {
  try {
    localStorage.removeItem(key)
  } catch {}
}

/** Keeps a text for the next time, when storage lets it. */
export function safeWrite(key: string, text: string): void {
  if (isOfDeletedProject(key)) return
  try {
    localStorage.setItem(key, text)
  } catch {}
}
