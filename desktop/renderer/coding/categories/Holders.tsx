import { useMemo } from 'react'
import type { CodeCategory } from '../../../shared/coding/codeCategories'
import { assignThemeHues } from '../../../shared/coding/themeHues'
import { countOf } from '../../../shared/plain/countOf'
import { useKeptEqual } from '../../frame/useKeptEqual'
import { ThemeDot } from '../ThemeDot'
import styles from './Holders.module.css'

/** A category or theme that a code is in, as its dot shows it. */
export interface Holder {
  id: string
  name: string
  hue?: number
}

interface HoldersProps {
  /** None for a code that is in none. */
  holders: readonly Holder[] | undefined
  /** What is said then. */
  nowhere: string
  /** What they are: one, and many. */
  noun: [one: string, many: string]
}

/** What holds a code, as dots. */
export function Holders({ holders = [], nowhere, noun }: HoldersProps) {
  const names = holders.map(({ name }) => name).join(', ')
  const [label, title] =
    holders.length > 0
      ? [`In ${countOf(holders.length, ...noun)}: ${names}`, names]
      : [nowhere, nowhere]
  return (
    <span role="img" aria-label={label} title={title} className={styles.holders}>
      {holders.map(({ id, hue }) => (
        <ThemeDot key={id} id={id} hue={hue} />
      ))}
      {holders.length === 0 && <span className={styles.hollow} />}
    </span>
  )
}

/** By code: the categories that hold it, in their order. */
export function useHolders(
  categories: readonly Pick<CodeCategory, 'id' | 'name' | 'codeIds'>[],
): Record<string, Holder[]> {
  return useKeptEqual(
    useMemo(() => {
      const hues = assignThemeHues(categories.map(({ id }) => id))
      const holders: Record<string, Holder[]> = {}
      for (const { id, name, codeIds } of categories) {
        for (const codeId of codeIds) {
          holders[codeId] ??= []
          holders[codeId].push({ id, name, hue: hues.get(id) })
        }
      }
      return holders
    }, [categories]),
  )
}
