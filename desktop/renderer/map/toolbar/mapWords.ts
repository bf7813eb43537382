/*
 * Holds the wording of the map's controls in three sets and picks one from what the host says
 * about itself. The sets share one type, so the components can read any of them without knowing
 * which map is shown; hasStatements is the one entry that switches a control on or off.
 */
import type { MapHost } from '../MapHost'

/** What differs between maps of statements, maps of categories and the map of theme cards. */
const BUBBLES = {
  size: 'Bubble size',
  themes: 'Themes',
  statements: 'Statements',
  ofThemes: 'Themes, participants and group themes.',
  ofStatements: 'Statements only.',
  select: 'Select a bubble to adjust it on its own.',
  all: 'All bubble sizes',
  themeSize: 'Theme size',
  statementSize: 'Statement size',
  selectedSize: 'Selected bubble size',
  resetOne: 'Reset this bubble',
  pull: 'Preview movement here. Drag a bubble to feel the pull.',
  layout: 'Size and position are for your view. Theme links stay as you set them.',
  /** Which can be cards too. */
  hasStatements: true,
}

/**
 * Taken from the first set, so a key added there must be given in CARDS too, or it won't compile.
 */
export type MapControlWords = typeof BUBBLES

/**
 * The spread comes first so that the entries after it win. What isn't named here, such as size and
 * resetOne, still speaks of bubbles.
 */
const CATEGORIES: MapControlWords = {
  ...BUBBLES,
  themes: 'Categories',
  statements: 'Codes',
  ofThemes: 'Categories only.',
  ofStatements: 'Codes only.',
  themeSize: 'Category size',
  statementSize: 'Code size',
  layout: 'Size and position are for your view. Categories and codes stay as you set them.',
  hasStatements: false,
}

const CARDS: MapControlWords = {
  size: 'Card size',
  themes: 'Themes',
  statements: 'Codes',
  ofThemes: 'Theme cards only.',
  ofStatements: 'Codes only.',
  select: 'Select a card to adjust it on its own.',
  all: 'All card sizes',
  themeSize: 'Theme card size',
  statementSize: 'Code size',
  selectedSize: 'Selected card size',
  resetOne: 'Reset this card',
  pull: 'Preview movement here. Drag a theme to feel the pull.',
  layout: 'Size and position are for your view. Themes and codes stay as you set them.',
  hasStatements: false,
}

/**
 * Claims are asked about first, so a host with both claims and its own label for themes gets the
 * words for cards.
 */
export function mapControlWords({ claims, kindLabels }: MapHost): MapControlWords {
  if (claims) return CARDS
  // Only categories are called something else than themes.
  return kindLabels?.theme ? CATEGORIES : BUBBLES
}
