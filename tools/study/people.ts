/*
 * Holds fixed pools of names, towns, firms and jobs and puts people together from them. A person
 * follows from their index alone, without any chance, so the same number gives the same person in
 * each study. Real names and pseudonyms are paired by position, and `listOfNames` gathers the
 * pairs that a study's people use into the entries for its list of names.
 */
import type { NewPseudonym } from '../../desktop/shared/study/projectRecords'

/** Whoever or whatever has a name in the interviews, and the name it gets in public. */
export type Named = Pick<NewPseudonym, 'real_value' | 'pseudonym'>

/** Someone who was interviewed, with the names that turn up in what they say. */
export interface Person {
  /**
   * A word in braces in a template of speech.ts is looked up among these fields by its name, so
   * renaming one breaks the templates that use it.
   */
  name: Named
  partner: Named
  child: Named
  friend: Named
  town: Named
  firm: Named
  /** What they were, and what they are now. */
  was: string
  now: string
}

/**
 * Splits at any white space, so each name in such a list has to be a single word.
 */
const words = (text: string) => text.trim().split(/\s+/)
/**
 * Splits at line ends and drops the indentation, so a name may contain spaces, as `Market Ellerby`
 * does.
 */
const lines = (text: string) => text.trim().split(/\s*\n\s*/)
/**
 * Both lists must be equally long: the cast hides the undefined pseudonym that a shorter second
 * list would give.
 */
const pair = (real: string[], pseudonyms: string[]): Named[] =>
  real.map((real_value, index) => ({ real_value, pseudonym: pseudonyms[index] as string }))

/** None of them is an everyday word as well: "will" must not become a pseudonym. */
const PEOPLE = pair(
  words(`
    Marion Geoffrey Beverley Clive Yvonne Desmond Shirley Trevor Maureen Nigel
    Lorraine Winston Pauline Malcolm Sandra Gareth Doreen Barry Glenda Roland
    Noreen Leonard Wendy Cyril Janet Hamish Denise Rashid Elaine Stuart
    Farida Keith Bernadette Colin Imelda Graham Sheila Terence Olwen Derek
    Parveen Alistair Brenda Kenneth Moira Vincent Gillian Aldous Teresa Howard
    Nasreen Duncan Rhiannon Lionel Catriona Murray Josephine Errol Margaret Fergus
    Annette Bernard Sunita Raymond Philippa Declan Christine Norman Delphine Rodney
    Hilary Ivor Jacqueline Magnus Leila Humphrey Rosalind Gordon Siobhán Ronald
    Veronica Dilip Constance Wilfred Agnes Neville Harriet Tobias Muriel Angus
    Carmen Percival Edith Suresh Bronwen Lester Ingrid Maurice Dorothy Callum`),
  words(`
    Alma Adrian Bettina Basil Celia Cedric Daphne Dominic Edna Edmund
    Flora Felix Greta Gregory Helena Hector Isobel Irving Jemima Jasper
    Kathleen Kieran Lavinia Laurence Miriam Martin Nadia Nathaniel Odette Oscar
    Petra Patrick Queenie Quentin Ruth Rupert Selma Simon Thelma Theodore
    Ursula Ulric Verity Vernon Willa Walter Xanthe Xavier Yolanda Yusuf
    Zelda Zachary Amelia Anton Bridget Bruno Clara Conrad Dina Dermot
    Esther Ellis Frances Floyd Gwen Gerald Hester Harvey Iris Ian
    Joan Julian Katrin Karl Lydia Lewis Mabel Mortimer Nell Noel
    Olga Owen Phoebe Piers Rita Ralph Stella Silas Tamsin Tariq
    Una Umar Viola Victor Wanda Wesley Yasmin Yannick Zora Abel`),
)

/**
 * The twelve towns and eight firms come round again in a larger study: interview 13 has the town
 * of interview 1, and interview 9 its firm.
 */
const TOWNS = pair(
  lines(`Wexcombe
    Thornley Quay
    Market Ellerby
    Stokeham
    Burnhythe
    Great Hollin
    Saltmere
    Kirk Yarrow
    Fenwater
    Penhallick
    Inverlann
    Cwm Derwyn`),
  lines(`Northmouth
    Alder Bay
    Little Soke
    Hartsford
    Millbeck
    Lower Tansy
    Greywater
    Saint Orrin
    Eastlow
    Trevanna
    Strathmorrow
    Pont Hafren`),
)

const FIRMS = pair(
  lines(`Harker & Pell
    Dunnett’s
    Marlow Print
    North Shore Buses
    Tillotson Foods
    Carrow Bank
    Oakes Furnishings
    Larch Motors`),
  lines(`Beckett & Lane
    the department store
    Quayside Press
    Valley Coaches
    the biscuit factory
    the bank
    Holm Interiors
    the garage`),
)

const OLD_WORK = ['a machinist', 'a bus driver', 'a bank clerk', 'a shift manager', 'a cook']
/**
 * Shifts by one against the old work after every five people, so the first 25 have different
 * pairs: index 0 goes from machinist to teaching assistant, index 5 from machinist to gardener.
 */
const NEW_WORK = ['a teaching assistant', 'a gardener', 'a carer', 'a piano tuner', 'a guide']

export const MOST_PEOPLE = PEOPLE.length

/**
 * The steps into the list of people differ and are all smaller than its length, so nobody shares a
 * name with their own partner, child or friend. Index 70 takes the entries 70, 7, 29 and 53.
 */
export function personNumber(index: number): Person {
  const pick = <Item>(items: Item[], step: number) => items[(index + step) % items.length] as Item
  return {
    name: pick(PEOPLE, 0),
    partner: pick(PEOPLE, 37),
    child: pick(PEOPLE, 59),
    friend: pick(PEOPLE, 83),
    town: pick(TOWNS, 0),
    firm: pick(FIRMS, 0),
    was: pick(OLD_WORK, 0),
    now: pick(NEW_WORK, Math.floor(index / 5)),
  }
}

/** The list of names for a study with these people in it. */
export function listOfNames(people: Person[]): NewPseudonym[] {
  const entries = people.flatMap(({ name, partner, child, friend, town, firm }) => [
    ...[name, partner, child, friend].map((person) => ({ ...person, category: 'person' })),
    { ...town, category: 'place' },
    { ...firm, category: 'organisation' },
  ])
  // Keeps one entry for each real name, since somebody's friend may be interviewed too. Repeats
  // carry the same pseudonym and category, so it doesn't matter which stays: 100 people give 600
  // entries, of which 120 remain.
  return [...new Map(entries.map((entry) => [entry.real_value, entry])).values()]
}
