import type { IconName } from '../frame/controls/iconPaths'

export interface Place {
  path: string
  name: string
  icon: IconName
  /** The pages below it are places of their own. */
  end?: boolean
  /** Pages with other addresses that one comes to from here. */
  leadsTo?: RegExp
}

/** Whether the page of an address belongs to a place. */
export const isAt = ({ path, end, leadsTo }: Place, pathname: string): boolean =>
  pathname === path || (!end && pathname.startsWith(`${path}/`)) || !!leadsTo?.test(pathname)

export const LIBRARY_PLACES: readonly Place[] = [
  { path: '/', name: 'Welcome', icon: 'home', end: true },
  { path: '/projects', name: 'Projects', icon: 'folder', end: true },
]

export const projectPlaces = (projectId: string): readonly Place[] => [
  { path: `/projects/${projectId}`, name: 'Overview', icon: 'board', end: true },
  {
    path: `/projects/${projectId}/transcripts`,
    name: 'Interviews',
    icon: 'transcript',
    leadsTo: /^\/projects\/[^/]+\/(transcript|transcribe|processing|pseudonyms)(\/|$)/,
  },
  {
    path: `/projects/${projectId}/studio`,
    name: 'Analysis',
    icon: 'analysis',
    leadsTo: /^\/projects\/[^/]+\/(codebook|themes|quotes|context|memos)$/,
  },
  { path: `/projects/${projectId}/diary`, name: 'Reflexive diary', icon: 'book' },
  { path: `/projects/${projectId}/export`, name: 'Exports', icon: 'export' },
]

export const APPLICATION_PLACES: readonly Place[] = [
  { path: '/help', name: 'Help', icon: 'help' },
  { path: '/settings', name: 'Settings', icon: 'gear' },
]
