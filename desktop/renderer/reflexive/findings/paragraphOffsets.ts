/** What decides where the lines of a field break. */
const SAME = [
  ...['fontFamily', 'fontSize', 'fontWeight', 'fontStyle', 'lineHeight'],
  ...['letterSpacing', 'wordSpacing', 'boxSizing', 'padding', 'borderWidth'],
] as const

/** Pixels from a field's top to the middle of each blank line between two of its paragraphs. */
export function paragraphOffsets(field: HTMLTextAreaElement): number[] {
  const beginnings = [...field.value.matchAll(/\n\s*\n/g)]
    .map(({ index, 0: gap }) => index + gap.length)
    .filter((start) => field.value.slice(start).trim() && field.value.slice(0, start).trim())
  if (beginnings.length === 0) return []

  const style = getComputedStyle(field)
  const copy = document.createElement('div')
  for (const property of SAME) copy.style[property as 'padding'] = style[property as 'padding']
  Object.assign(copy.style, {
    ...{ position: 'absolute', left: '-9999px', visibility: 'hidden', borderStyle: 'solid' },
    ...{ whiteSpace: 'pre-wrap', overflowWrap: 'anywhere', width: `${field.offsetWidth}px` },
  })
  const marks = beginnings.map((start, index) => {
    const mark = document.createElement('span')
    copy.append(field.value.slice(beginnings[index - 1] ?? 0, start), mark)
    return mark
  })
  copy.append(field.value.slice(beginnings.at(-1)))
  document.body.append(copy)
  const { top } = copy.getBoundingClientRect()
  const halfLine = 0.45 * (Number.parseFloat(style.lineHeight) || 24)
  const offsets = marks.map((mark) => mark.getBoundingClientRect().top - top - halfLine)
  copy.remove()
  return offsets
}
