import { escapeRegExp } from '../plain/escapeRegExp'

const START = 'Difference — '

/** A line of what is written about a comparison, with the names of two cases: "Ann and Zoe". */
export const markedDifference = (names: string, words: string): string =>
  `${START}${names}: ${words}`

/** Calls one case otherwise in all such lines, whatever the other one is or was called. */
export function renameCaseInDifferences(text: string, earlier: string, name: string): string {
  const named = escapeRegExp(earlier)
  const places = new RegExp(`^(${START})${named}(?= and )|^(${START}.*? and )${named}(?=: )`, 'gm')
  return text.replace(places, (_, first = '', second = '') => first + second + name)
}

/** Calls the cases of all such lines otherwise. `shownAs` has the name to show by the one that was written. */
export const renameInDifferences = (text: string, shownAs: ReadonlyMap<string, string>): string =>
  text
    .split('\n')
    .map((line) => (line.startsWith(START) ? renamed(line, shownAs) : line))
    .join('\n')

function renamed(line: string, shownAs: ReadonlyMap<string, string>): string {
  for (const [first, shownFirst] of shownAs) {
    if (!line.startsWith(`${START}${first} and `)) continue
    for (const [second, shownSecond] of shownAs) {
      const head = markedDifference(`${first} and ${second}`, '')
      if (line.startsWith(head)) {
        return markedDifference(`${shownFirst} and ${shownSecond}`, line.slice(head.length))
      }
    }
  }
  // One of the two was written otherwise since. A name to show can be the written one of another case: one change is all.
  for (const names of shownAs) {
    const now = renameCaseInDifferences(line, ...names)
    if (now !== line) return now
  }
  return line
}
