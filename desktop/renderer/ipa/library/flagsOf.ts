import { ANNOTATION_FLAG_LABELS, type Annotation } from '../../../shared/coding/annotations'

export const FLAGS = Object.keys(ANNOTATION_FLAG_LABELS) as (keyof typeof ANNOTATION_FLAG_LABELS)[]

/** What a passage was marked as, in words. */
export const flagsOf = ({ flags }: Annotation): string[] =>
  FLAGS.filter((flag) => flags[flag]).map((flag) => ANNOTATION_FLAG_LABELS[flag])
