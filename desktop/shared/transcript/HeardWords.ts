import { wordSimilarity } from './wordKeys'

/** An edited word, with how alike it is to each distinct heard word; below 0 until someone asks. */
interface EditedWord {
  key: string
  letters: number
  similarities: Float64Array
}

/**
 * The recognised words of one turn, ready to be compared with its text. While someone types, nearly
 * all words of the text are those of a moment ago, and what is known about them is kept.
 */
export class HeardWords {
  readonly length: number
  readonly #keys: string[]
  readonly #letters: Int32Array
  /** For each word in spoken order, its place among the distinct ones. */
  readonly #places: Uint32Array
  #edited = new Map<string, EditedWord>()

  constructor(spoken: readonly string[]) {
    const places = new Map<string, number>()
    for (const key of spoken) if (!places.has(key)) places.set(key, places.size)
    this.length = spoken.length
    this.#keys = [...places.keys()]
    this.#letters = Int32Array.from(this.#keys, lettersIn)
    this.#places = Uint32Array.from(spoken, (key) => places.get(key) as number)
  }

  /** Words that were edited before and aren't any more are forgotten. */
  editedWords(keys: readonly string[]): EditedWord[] {
    const before = this.#edited
    this.#edited = new Map()
    return keys.map((key) => {
      const word = this.#edited.get(key) ?? before.get(key) ?? this.#newWord(key)
      this.#edited.set(key, word)
      return word
    })
  }

  #newWord(key: string): EditedWord {
    const similarities = new Float64Array(this.#keys.length).fill(-1)
    return { key, letters: lettersIn(key), similarities }
  }

  /** How alike an edited word is to the heard word at an index. */
  similarity(edited: EditedWord, index: number): number {
    const place = this.#places[index] as number
    const known = edited.similarities[place] as number
    if (known >= 0) return known
    edited.similarities[place] = this.#compare(edited, place)
    return edited.similarities[place] as number
  }

  #compare({ key, letters }: EditedWord, place: number): number {
    const heard = this.#keys[place] as string
    const inHeard = this.#letters[place] as number
    // Most pairs are ruled out at once: more than half of the longer word would have to change.
    const half = Math.max(key.length, heard.length) / 2
    if (countBits(letters & ~inHeard) > half || countBits(inHeard & ~letters) > half) return 0
    return wordSimilarity(key, heard)
  }
}

/** One bit for each letter that occurs; letters may share a bit. */
function lettersIn(word: string): number {
  let bits = 0
  for (let index = 0; index < word.length; index++) bits |= 1 << (word.charCodeAt(index) & 31)
  return bits
}

function countBits(bits: number): number {
  const pairs = bits - ((bits >>> 1) & 0x55555555)
  const fours = (pairs & 0x33333333) + ((pairs >>> 2) & 0x33333333)
  return Math.imul((fours + (fours >>> 4)) & 0x0f0f0f0f, 0x01010101) >>> 24
}
