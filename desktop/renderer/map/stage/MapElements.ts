import type { MapLink, MapNode } from '../MapGraph'

/** Where each element was put last. */
const written = new WeakMap<Element, string>()

/** What is drawn of the map, by the node or link that it stands for. */
export class MapElements {
  readonly nodes: ReadonlyMap<string, HTMLElement>
  readonly actions: ReadonlyMap<string, HTMLElement>
  readonly menus: ReadonlyMap<string, HTMLElement>
  /** In the order of the links. */
  readonly lines: readonly SVGElement[]
  /** By the key of their link. */
  readonly labels: ReadonlyMap<string, HTMLElement>

  constructor(
    readonly world: HTMLElement,
    readonly links: readonly MapLink[],
    leaving: readonly MapNode[],
  ) {
    this.nodes = this.marked('data-map-node')
    this.actions = this.marked('data-map-node-action')
    this.menus = this.marked('data-map-node-menu')
    this.lines = [...world.querySelectorAll<SVGElement>('[data-map-edge]')]
    this.labels = this.marked('data-map-link-label', 'data-map-link-kind')
    for (const node of world.querySelectorAll('[data-retiring]')) markLeaving(node, false)
    for (const { id } of leaving) markLeaving(this.nodes.get(id), true)
  }

  /** Gives a mark to one node, and takes it from the one that had it. */
  mark(name: string, id: string | undefined): void {
    const node = this.nodes.get(id ?? '')
    if (node?.hasAttribute(name)) return
    this.world.querySelector(`[${name}]`)?.removeAttribute(name)
    node?.setAttribute(name, '')
  }

  private marked(...names: string[]): Map<string, HTMLElement> {
    const elements = [...this.world.querySelectorAll<HTMLElement>(`[${names[0]}]`)]
    const keyOf = (element: Element) =>
      names.map((name) => element.getAttribute(name) ?? '').join(':')
    return new Map(elements.map((element) => [keyOf(element), element]))
  }
}

/** Whoever leaves can't be pressed any more, though it is drawn as it was. */
function markLeaving(node: Element | undefined, isLeaving: boolean): void {
  node?.toggleAttribute('data-retiring', isLeaving)
  node?.toggleAttribute('inert', isLeaving)
}

/** Writes only what is new: most of a large map stands still while one node moves. */
export function move(element: HTMLElement | undefined, transform: string): void {
  if (!element || written.get(element) === transform) return
  written.set(element, transform)
  element.style.transform = transform
}

export function draw(line: SVGElement | undefined, path: string): void {
  if (!line || written.get(line) === path) return
  written.set(line, path)
  line.setAttribute('d', path)
}
