import { readableSpeaker } from '../../shared/speakers/readableSpeaker'

/** At most a letter and a number, or two letters: "S2", "P12", "RE". */
export function speakerInitials(label: string): string {
  const words = readableSpeaker(label.trim())
    .split(/[\s_-]+/)
    .filter(Boolean)
  const [first = '?'] = words
  const initial = firstLetter(first)
  if (words.length < 2) return `${initial}${/\d*$/.exec(first.slice(1))}`.slice(0, 3)
  const last = words.at(-1) ?? ''
  return initial + (/^\d+$/.test(last) ? Number(last) : firstLetter(last))
}

const firstLetter = (word: string) => [...word].slice(0, 1).join('').toUpperCase()
