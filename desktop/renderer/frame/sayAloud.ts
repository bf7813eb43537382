import text from './controls/text.module.css'

const PLACE = 'said-aloud'

/** Milliseconds after which whoever reads through the page no longer finds the words in it. */
const FORGOTTEN = 10_000

/** Has a screen reader say, in its own time, what others see. */
export function sayAloud(words: string): void {
  // A new paragraph each time, so that the same words are said again.
  const said = document.createElement('p')
  said.textContent = words
  const place = document.getElementById(PLACE) ?? addPlace()
  place.replaceChildren(said)
  setTimeout(() => said.remove(), FORGOTTEN)
}

function addPlace(): HTMLElement {
  const place = document.createElement('div')
  place.id = PLACE
  place.ariaLive = 'polite'
  place.className = text.forSpeech ?? ''
  // Below the page it would make the whole window scroll.
  document.body.prepend(place)
  return place
}
