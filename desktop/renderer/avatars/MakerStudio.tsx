import { type KeyboardEvent, useId, useLayoutEffect, useRef, useState } from 'react'
import { FullNote, type Maker } from './MakerChoices'
import styles from './MakerStudio.module.css'
import { MakerTab } from './MakerTab'
import { TABS, type Tab } from './makerWords'

type MakerStudioProps = { maker: Maker; isShown: boolean }

const STEPS: Record<string, number> = { ArrowRight: 1, ArrowLeft: -1 }

/** Everything a token can be made of, a tab for each part. It takes the focus when it is shown. */
export function MakerStudio({ maker, isShown }: MakerStudioProps) {
  const [current, setCurrent] = useState<Tab>('Skin')
  const tabs = useRef<HTMLDivElement>(null)
  const id = useId()
  const idOf = (tab: Tab) => `${id}-${tab}`
  const focus = (tab: Tab) =>
    tabs.current?.querySelector<HTMLElement>(`[data-tab="${tab}"]`)?.focus()

  useLayoutEffect(() => {
    if (isShown) tabs.current?.querySelector<HTMLElement>('[aria-selected="true"]')?.focus()
  }, [isShown])

  function pressArrow(press: KeyboardEvent) {
    const step = STEPS[press.key]
    if (!step) return
    press.preventDefault()
    const next = TABS.at((TABS.indexOf(current) + step) % TABS.length) ?? current
    setCurrent(next)
    focus(next)
  }

  return (
    <div className={styles.studio}>
      <div
        ref={tabs}
        role="tablist"
        aria-label="Parts"
        className={styles.tabs}
        onKeyDown={pressArrow}
      >
        {TABS.map((tab) => (
          <button
            key={tab}
            type="button"
            role="tab"
            id={idOf(tab)}
            data-tab={tab}
            aria-selected={tab === current}
            aria-controls={`${id}-panel`}
            tabIndex={tab === current ? 0 : -1}
            className={styles.tab}
            onClick={() => setCurrent(tab)}
          >
            {tab}
          </button>
        ))}
      </div>
      <div
        role="tabpanel"
        id={`${id}-panel`}
        aria-labelledby={idOf(current)}
        className={styles.contents}
      >
        <MakerTab tab={current} maker={maker} />
        <FullNote />
      </div>
    </div>
  )
}
