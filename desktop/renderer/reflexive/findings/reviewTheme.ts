import type { ThemeDesk } from '../themes/ThemeDesk'

export function reviewTheme(desk: ThemeDesk, themeId: string): void {
  desk.select(themeId)
  desk.go('review')
}
