const START = 'Difference — '

/** A line of what is written about a comparison, with the names of two cases: "Ann and Zoe". */
export const markedDifference = (names: string, words: string): string =>
  `${START}${names}: ${words}`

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
  return line
}
