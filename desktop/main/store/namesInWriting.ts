import { parseOrNull } from './jsonFiles'
import { type DeletedInterview, titlesRemover } from './withoutInterview'

/** Fields that repeat the words and names of interviews. */
const SAID = /^(?:quote|speaker|participant_pseudonym|transcript_title|source)$/

/** An id, a path, a kind of something or a time. A name has a capital, or stands among other words. */
const UNWRITTEN = /^(?:[a-z\d_./:#-]*|[\dTZ.:-]+)$/

/** The JSON text of a file, with all that the researcher wrote in it changed. */
function changeWriting(json: string, change: (writing: string) => string): string {
  let isSame = true
  const content = JSON.parse(json, (field, value) => {
    if (typeof value !== 'string' || SAID.test(field) || UNWRITTEN.test(value)) return value
    const changed = change(value)
    isSame &&= changed === value
    return changed
  })
  return isSame ? json : JSON.stringify(content, null, 2)
}

/** All that the researcher wrote in a file. What can't be read says nothing. */
export function writingIn(json: string | null): string {
  let all = ''
  changeWriting(JSON.stringify(parseOrNull(json)), (writing) => {
    all += `${writing}\n`
    return writing
  })
  return all
}

/**
 * Takes a deleted interview's titles and names out of what was written in a file at some time. Those that its writing
 * has today stay: the researcher decided so.
 */
export function namesRemover(
  read: (file: string) => string | null,
  { titles }: DeletedInterview,
): (file: string, json: string) => string {
  const removers = new Map<string, (writing: string) => string>()

  function removerFor(file: string): (writing: string) => string {
    const today = writingIn(read(file))
    return titlesRemover(titles.filter((title) => titlesRemover([title])(today) === today))
  }

  return (file, json) => {
    const remove = removers.get(file) ?? removerFor(file)
    removers.set(file, remove)
    return changeWriting(json, remove)
  }
}
