/**
 * Cuts a text into parts that travel quickly: the browser takes several times as long for one text of a megabyte
 * as for the same in parts. Both ends use it, and the page gets its source, so it refers to nothing outside.
 */
export function cutText(text: string): string[] {
  const size = 32_768
  const parts = []
  for (let start = 0; start < text.length; ) {
    let end = start + size
    // A character of two units must stay whole.
    if ((text.charCodeAt(end - 1) & 0xfc00) === 0xd800) end--
    parts.push(text.slice(start, end))
    start = end
  }
  return parts.length > 0 ? parts : ['']
}
