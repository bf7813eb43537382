/*
 * Lays out the strip of tabs and one panel, whose contents follow the tab held in local state.
 * Only the current tab's contents are rendered, so state kept inside a tab would be lost on a
 * switch. The token itself lives with the caller and passes through here as `maker`.
 */
import { useId, useLayoutEffect, useRef, useState } from 'react'
import { pressChoiceKey } from '../frame/menus/pressMenuKey'
import { FullNote, type Maker } from './MakerChoices'
import styles from './MakerStudio.module.css'
import { MakerTab } from './MakerTab'
import { TABS, type Tab } from './makerWords'

type MakerStudioProps = { maker: Maker; isShown: boolean }

/** Everything a token can be made of, a tab for each part. It takes the focus when it is shown. */
export function MakerStudio({ maker, isShown }: MakerStudioProps) {
  const [current, setCurrent] = useState<Tab>('Skin')
  const tabs = useRef<HTMLDivElement>(null)
  const id = useId()
  const idOf = (tab: Tab) => `${id}-${tab}`

  // Waits for `isShown` rather than for the mount: the panel around this is hidden until it has a
  // place, and a hidden element can't take the focus. Later tab switches don't run it again.
  useLayoutEffect(() => {
    if (isShown) tabs.current?.querySelector<HTMLElement>('[aria-selected="true"]')?.focus()
  }, [isShown])

  return (
    <div className={styles.studio}>
      <div
        ref={tabs}
        role="tablist"
        aria-label="Parts"
        className={styles.tabs}
        onKeyDown={(press) => pressChoiceKey(press, 'across')}
      >
        {TABS.map((tab) => (
          <button
            key={tab}
            type="button"
            role="tab"
            id={idOf(tab)}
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
