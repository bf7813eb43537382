const whole = (count: number) => (Number.isFinite(count) ? Math.max(0, Math.floor(count)) : 0)

/** The fewest interviews for each further edge of pages. */
const THICKER_FROM = [1, 2, 3, 5, 8, 12]

/** How many edges of pages show: a study grows with its interviews. */
export const pagesFor = (interviews: number): number =>
  THICKER_FROM.filter((least) => whole(interviews) >= least).length

/** What stands on the first page. A small book has room for the number alone. */
export function bookWords(interviews: number, width: number) {
  const count = whole(interviews)
  const roomy = width >= 96
  const word = count === 1 ? 'interview' : 'interviews'
  return count
    ? { numeral: `${count}`, word: roomy ? word : '', empty: false }
    : { numeral: '', word: roomy ? 'No interviews yet' : '', empty: true }
}
