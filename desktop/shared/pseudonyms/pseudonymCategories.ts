import type { PseudonymCategory } from '../study/projectRecords'

export const PSEUDONYM_CATEGORY_LABELS: Readonly<Record<PseudonymCategory, string>> = {
  person: 'Person',
  place: 'Place',
  organisation: 'Organisation / service',
  other: 'Other',
}

export const PSEUDONYM_CATEGORIES = Object.keys(PSEUDONYM_CATEGORY_LABELS) as PseudonymCategory[]
