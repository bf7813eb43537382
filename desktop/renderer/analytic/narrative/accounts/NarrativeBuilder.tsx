import { useEffect, useRef } from 'react'
import type { DrawPassage } from '../../../coding/usePassages'
import type { NarrativeHost } from '../NarrativeHost'
import type { AccountOutline } from '../useNarrativePassages'
import { AccountsPane } from './AccountsPane'
import { MarkedPassages } from './MarkedPassages'
import styles from './NarrativeBuilder.module.css'
import { useAccountDesk } from './useAccountDesk'

interface NarrativeBuilderProps {
  host: NarrativeHost
  accounts: readonly AccountOutline[]
  row: DrawPassage
}

/** Marked passages beside the accounts that they become episodes of. */
export function NarrativeBuilder({ host, accounts, row }: NarrativeBuilderProps) {
  const desk = useAccountDesk(host, accounts)
  const shown = useRef(host.selected)
  useEffect(() => {
    if (shown.current === host.selected) return
    shown.current = host.selected
    const frame = requestAnimationFrame(() => showCard(host.selected))
    return () => cancelAnimationFrame(frame)
  }, [host.selected])
  return (
    <div data-fills="" className={styles.builder}>
      <MarkedPassages host={host} desk={desk} row={row} />
      <AccountsPane host={host} desk={desk} row={row} />
    </div>
  )
}

function showCard(accountId: string): void {
  const cards = [...document.querySelectorAll<HTMLElement>('[data-account]')]
  cards.find(({ dataset }) => dataset.account === accountId)?.scrollIntoView({ block: 'nearest' })
}
