import type { CSSProperties } from 'react'
import { type IconName, PATHS } from './iconPaths'

interface IconProps {
  name: IconName
  /** Pixels. */
  size?: number
  style?: CSSProperties
}

/** A picture beside words, or alone in a control that carries its name. */
export function Icon({ name, size = 16, style }: IconProps) {
  return (
    <svg
      aria-hidden="true"
      focusable="false"
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke="currentColor"
      strokeWidth={1.8}
      strokeLinecap="round"
      strokeLinejoin="round"
      style={{ flex: 'none', verticalAlign: -2, ...style }}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: these shapes are part of the application.
      dangerouslySetInnerHTML={{ __html: PATHS[name] ?? '' }}
    />
  )
}
