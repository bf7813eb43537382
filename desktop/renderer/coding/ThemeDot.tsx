import type { CSSProperties, ReactNode } from 'react'
import { THEME_DOT_HUES, THEME_DOT_HUES_AT_NIGHT, themeHue } from '../../shared/coding/themeHues'
import styles from './ThemeDot.module.css'

interface ThemeDotProps {
  /** Of a category or a theme: it keeps its colour in every studio. */
  id: string
  /** One of the eight, where a studio gives neighbours different ones. */
  hue?: number
  /** What it stands for, where no name is beside it. */
  label?: string
}

/** For a part in the colour of a theme: `light-dark(var(--by-day), var(--at-night))` is that colour within it. */
export const inThemeHue = (hue: number) =>
  ({
    '--by-day': THEME_DOT_HUES[hue],
    '--at-night': THEME_DOT_HUES_AT_NIGHT[hue],
  }) as CSSProperties

/** The colour of a category or a theme. */
export function ThemeDot({ id, hue = themeHue(id), label }: ThemeDotProps) {
  const named = label ? { role: 'img', 'aria-label': label, title: label } : { 'aria-hidden': true }
  return <span {...named} data-hue={hue} className={styles.dot} style={inThemeHue(hue)} />
}

/** A category's or a theme's name behind its dot. */
export const Named = ({ id, hue, children }: ThemeDotProps & { children: ReactNode }) => (
  <span className={styles.named}>
    <ThemeDot id={id} hue={hue} />
    <span>{children}</span>
  </span>
)
