/** The card of a category or an account on this screen, which is a `WorkCard` that carries its id. */
export function cardOf(id: string): HTMLElement | undefined {
  const cards = [...document.querySelectorAll<HTMLElement>('[data-card]')]
  return cards.find(({ dataset }) => dataset.card === id)
}
