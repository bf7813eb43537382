/*
 * Narrows a bank of quotations by filters that all have to pass, and works out what each filter
 * can offer. The keys of one table of tests give the filter names, so the empty filters, the
 * choices and the filtering stay in step. A filter's value is always a text, and an empty one
 * means that it is off. Choices come from the bank and the study, offeredFilters blanks any value
 * that is not among them, and shownQuotations runs the tests that are left.
 */
import {
  ANNOTATION_FLAG_LABELS,
  type Annotation,
  type AnnotationFlags,
} from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import { themesOf } from '../../../shared/coding/themesOf'
import { byText } from '../../../shared/plain/byText'
import type { NamedInterview } from '../../../shared/study/projectRecords'
import { whoSaysIn } from '../../study/whoSaysIn'

/** As far as it has been read. */
interface Study {
  interviews?: readonly NamedInterview[] | undefined
  /**
   * Until these are read, the theme test works with an empty list.
   */
  codes?: readonly Code[] | undefined
}

/**
 * The order of the labels is also the order in which the flags are offered. Object.keys gives
 * plain strings, hence the cast.
 */
export const FLAG_KEYS = Object.keys(ANNOTATION_FLAG_LABELS) as (keyof AnnotationFlags)[]

/** What a quotation has to have for each filter, when something is chosen in it. */
const PASSES = {
  // Asks whoSaysIn just as choicesFor does, so that a name picked from the choices matches here.
  participant: (quotation: Annotation, name: string, { interviews }: Study) =>
    whoSaysIn(interviews, quotation) === name,
  interview: ({ transcript_id }: Annotation, id: string) => transcript_id === id,
  code: ({ code_ids }: Annotation, id: string) => code_ids.includes(id),
  pet: ({ pet }: Annotation, name: string) => pet === name,
  get: ({ get }: Annotation, name: string) => get === name,
  // A list of one, so that the themes found are those of this quotation and not of the whole bank.
  theme: (quotation: Annotation, name: string, { codes = [] }: Study) =>
    themesOf([quotation], codes).includes(name),
  flag: ({ flags }: Annotation, flag: string) => flags[flag as keyof AnnotationFlags],
  // Without a strength it counts as 0. For '4', strengths 4 and 5 pass, while 3 and an unrated
  // quotation don't.
  rating: ({ strength }: Annotation, least: string) => (strength ?? 0) >= Number(least),
  color: ({ color }: Annotation, chosen: string) => color === chosen,
}

/**
 * A new test in PASSES adds a key here, and the compiler then asks choicesFor for its choices too.
 */
export type FilterKey = keyof typeof PASSES

/** An empty text lets everything through. */
export type QuoteFilters = Readonly<Record<FilterKey, string>>

const KEYS = Object.keys(PASSES) as FilterKey[]

export const NO_FILTERS = Object.fromEntries(KEYS.map((key) => [key, ''])) as QuoteFilters

export const isFiltered = (filters: QuoteFilters): boolean => KEYS.some((key) => filters[key])

type Choice = readonly [value: string, name: string]
export type QuoteChoices = Readonly<Record<FilterKey, readonly Choice[]>>

/** All that can be chosen in each filter. */
export function choicesFor(
  bank: readonly Annotation[],
  interviews: readonly NamedInterview[] = [],
  codes: readonly Code[] = [],
): QuoteChoices {
  // Empty texts must go, since an empty value means that a filter is off. ['b', '', 'a', 'b']
  // becomes a and b, each as both value and name. The plain sort puts capitals before small
  // letters.
  const choicesOf = (texts: readonly string[]): Choice[] =>
    [...new Set(texts)]
      .filter(Boolean)
      .sort()
      .map((text) => [text, text])
  const distinct = (textOf: (quotation: Annotation) => string | undefined) =>
    choicesOf(bank.map((quotation) => textOf(quotation) ?? ''))
  return {
    interview: interviews.map(({ id, title }) => [id, title || id.slice(0, 8)]),
    participant: distinct((quotation) => whoSaysIn(interviews, quotation)),
    code: codes.map(({ id, name }) => [id, name]),
    pet: distinct(({ pet }) => pet),
    get: distinct(({ get }) => get),
    theme: choicesOf(themesOf(bank, codes)),
    flag: FLAG_KEYS.map((flag) => [flag, ANNOTATION_FLAG_LABELS[flag]]),
    rating: ['5', '4', '3', '2', '1'].map((least) => [least, `${least}+`]),
    color: distinct(({ color }) => color),
  }
}

/** The filters that count: what can't be chosen any more hides nothing. */
export const offeredFilters = (filters: QuoteFilters, choices: QuoteChoices): QuoteFilters =>
  Object.fromEntries(
    KEYS.map((key) => {
      // This blanks only the returned copy. While codes are still being read, a chosen code has no
      // effect, but the caller's filters keep it and it counts again once the code is offered.
      const isOffered = choices[key].some(([value]) => value === filters[key])
      return [key, isOffered ? filters[key] : '']
    }),
  ) as QuoteFilters

/**
 * shownQuotations swaps the two arguments to turn this order round. Its sort works in place, but
 * on the new array from filter, so the bank keeps its order.
 */
const oldestFirst = byText(({ created_at }: Annotation) => created_at)

/** The quotations that pass, newest first. */
export const shownQuotations = (
  bank: readonly Annotation[],
  filters: QuoteFilters,
  study: Study,
): Annotation[] =>
  bank
    .filter((quotation) =>
      KEYS.every((key) => !filters[key] || PASSES[key](quotation, filters[key], study)),
    )
    .sort((one, other) => oldestFirst(other, one))
