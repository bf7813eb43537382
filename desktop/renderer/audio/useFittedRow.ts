import { type RefObject, useLayoutEffect } from 'react'
import { fitRow, type RowFit } from './fitRow'

const pixels = (value: string) => Number.parseFloat(value) || 0
const widthOf = (element: Element | null | undefined) => element?.getBoundingClientRect().width ?? 0

/** The quiet summary that a screen gives a player, and marks as the first to give way. */
const leanIn = (row: Element) => row.querySelector('[data-trailing] [data-lean-away]')

function measure(row: HTMLElement): RowFit {
  const style = getComputedStyle(row)
  const inner = row.clientWidth - pixels(style.paddingLeft) - pixels(style.paddingRight) - 0.5
  const counted = [...row.children].filter((child) => {
    const { position, flexBasis } = getComputedStyle(child)
    return !child.matches('[data-thread]') && position !== 'absolute' && flexBasis !== '100%'
  })
  const thread = row.querySelector(':scope > [data-thread]')
  const { marginLeft = '', marginRight = '' } = thread ? getComputedStyle(thread) : {}
  const aroundThread = pixels(marginLeft) + pixels(marginRight)
  const trailing = counted.find((child) => child.matches('[data-trailing]'))
  const lean = trailing && leanIn(row)
  return fitRow({
    inner,
    gap: pixels(style.columnGap),
    controls: counted.reduce((sum, child) => sum + widthOf(child), aroundThread),
    count: counted.length,
    lean: lean ? widthOf(lean) + pixels(getComputedStyle(trailing).columnGap) : 0,
    isLeanAside: row.hasAttribute('data-lean-aside'),
  })
}

/**
 * Gives a player's thread a row of its own when the first row has no room for it. The row is measured only while
 * `active`; `content` changes with whatever stands in it.
 */
export function useFittedRow(
  element: RefObject<HTMLElement | null>,
  active: boolean,
  content: string,
): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: other content is measured anew.
  useLayoutEffect(() => {
    const row = element.current
    if (!active || !row) return
    const decide = () => {
      const { twoRows, leanAside } = measure(row)
      row.toggleAttribute('data-two-rows', twoRows)
      row.toggleAttribute('data-lean-aside', leanAside)
    }
    decide()
    let frame = 0
    const observer = new ResizeObserver(() => {
      cancelAnimationFrame(frame)
      frame = requestAnimationFrame(decide)
    })
    for (const part of [row, ...row.children, leanIn(row)]) if (part) observer.observe(part)
    return () => {
      cancelAnimationFrame(frame)
      observer.disconnect()
    }
  }, [element, active, content])
}
