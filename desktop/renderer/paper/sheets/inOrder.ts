import { createElement, Fragment, type ReactNode } from 'react'

/** Draws what has no name but its place, and never moves: paper is drawn once. */
export const inOrder = <Item>(
  items: readonly Item[],
  draw: (item: Item, place: number) => ReactNode,
): ReactNode => createElement(Fragment, null, ...items.map((item, place) => draw(item, place)))
