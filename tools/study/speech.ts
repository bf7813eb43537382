/*
 * Puts together what is said in an interview from templates, in which a word in braces stands for
 * a choice or for something about the person. Each piece carries the real and the pseudonymised
 * text side by side, made from the same draws, so that they differ only where a name is put in. A
 * remark is one sentence or two, and an answer is one remark or a whole string of them.
 */
import type { Chance } from './chance'
import type { Person } from './people'
import { ASIDES, CHOICES, LISTENING, OPENERS, SETTINGS, TOPICS, type Topic } from './topics'

/** Something said, with the names as they are and as the list of names makes them. */
export interface Said {
  text: string
  anonymised_text: string
}

const plain = (text: string): Said => ({ text, anonymised_text: text })

const join = (parts: Said[]): Said => ({
  text: parts.map(({ text }) => text).join(''),
  anonymised_text: parts.map(({ anonymised_text }) => anonymised_text).join(''),
})

const capitalised = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)

export const listen = (chance: Chance): Said => plain(chance.draw(LISTENING))

export const ask = (chance: Chance, person: Person, topic: Topic): Said =>
  sentence(chance, person, chance.draw(topic.questions))

/** One in ten is a story of 300 to 1,000 words, which wanders off. */
export function answer(chance: Chance, person: Person, topic: Topic): Said {
  const story = [remark(chance, person, topic)]
  // The first remark doesn't count towards this number and the last may overshoot it, so a story
  // runs somewhat longer than what is drawn.
  let words = chance.oneIn(10) ? chance.between(300, 980) : 0
  while (words > 0) {
    const next = remark(chance, person, chance.pick(TOPICS))
    words -= next.text.split(' ').length
    story.push(plain(' '), next)
  }
  return join(story)
}

function remark(chance: Chance, person: Person, topic: Topic): Said {
  if (chance.oneIn(2.2)) return sentence(chance, person, chance.draw(ASIDES))
  const opener = chance.oneIn(2) ? chance.pick(OPENERS) : ''
  const told = sentence(chance, person, `${opener}${chance.draw(topic.answers)}.`)
  if (!chance.oneIn(3)) return told
  return join([sentence(chance, person, chance.draw(SETTINGS)), plain(' '), told])
}

function sentence(chance: Chance, person: Person, template: string): Said {
  const { text, anonymised_text } = join(fillIn(chance, person, template))
  // Capitals come after the slots are filled, since a sentence may begin with one: the pseudonym
  // `the bank` then becomes `The bank`.
  return { text: capitalised(text), anonymised_text: capitalised(anonymised_text) }
}

/** Every second part is a word in braces. */
const fillIn = (chance: Chance, person: Person, template: string): Said[] =>
  template
    .split(/[{}]/)
    .map((part, index) => (index % 2 === 0 ? plain(part) : word(chance, person, part)))

function word(chance: Chance, person: Person, slot: string): Said {
  // Choices go before the person's own fields, so a choice with the name of a field would hide it.
  if (slot in CHOICES) return plain(chance.pick<string>(CHOICES[slot as keyof typeof CHOICES]))
  const own = person[slot as keyof Person]
  // The old and new work are plain strings and read the same in both texts; the other fields are
  // names with a pseudonym.
  if (typeof own === 'string') return plain(own)
  return { text: own.real_value, anonymised_text: own.pseudonym }
}
