/** What differs between a map of bubbles and the map of theme cards. */
const BUBBLES = {
  size: 'Bubble size',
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
}

export type MapControlWords = typeof BUBBLES

const CARDS: MapControlWords = {
  size: 'Card size',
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
}

export const mapControlWords = (claims = false): MapControlWords => (claims ? CARDS : BUBBLES)
