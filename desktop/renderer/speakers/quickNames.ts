import { isStandInName } from '../../shared/speakers/isStandInName'
import { nameInTitle } from '../../shared/speakers/nameInTitle'

interface Interview {
  /** The participant's, as the interview's document has it. */
  pseudonym: string
  title: string
}

/** The names that a speaker without one most likely has, as far as nobody has them yet. */
export function quickNames({ pseudonym, title }: Interview, labels: readonly string[]): string[] {
  const participant = isStandInName(pseudonym) ? nameInTitle(title) : pseudonym.trim()
  const taken = new Set(labels.map(asCompared))
  return ['Interviewer', participant].filter((name) => {
    const isFree = name !== '' && !taken.has(asCompared(name))
    taken.add(asCompared(name))
    return isFree
  })
}

const asCompared = (name: string) => name.trim().toLowerCase()
