const LIBRARY = '/projects'

let left = 0

/** How far down the library was left: it has no search, so that a study is found again where it stood. */
export const libraryPlace = (): number => left

export function keepLibraryPlace(pathname: string, scrolled: number): void {
  if (pathname === LIBRARY) left = scrolled
}

/** How far down a screen begins. From the welcome, the library begins at its top. */
export function startOf(pathname: string): number {
  if (pathname === '/') left = 0
  return pathname === LIBRARY ? left : 0
}
