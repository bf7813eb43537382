/*
 * Shows the help as cards that fold, with the id of the open one in a single state, where an empty
 * string means none. Pressing a header sets or clears that id and leaves the address alone; a new
 * fragment in the address sets it too. An id that no section has leaves all of them closed.
 */
import { useState } from 'react'
import { useLocation } from 'react-router'
import { Icon } from '../frame/controls/Icon'
import { PageHeader } from '../frame/controls/PageHeader'
import { Page } from '../frame/Page'
import styles from './HelpScreen.module.css'
import type { HelpSection } from './HelpSection'
import { SECTIONS } from './sections'

/** Guidance in sections, one open at a time. The fragment of the address names the one to open. */
export function HelpScreen() {
  const fragment = useLocation().hash.slice(1)
  const [followed, setFollowed] = useState(fragment)
  const [open, setOpen] = useState(fragment || 'start')
  // Compared while rendering, so only a change of the fragment overrides what was pressed. When it
  // becomes empty the open section stays, but the change is noted, so that the same fragment
  // counts as new afterwards.
  if (fragment !== followed) {
    setFollowed(fragment)
    if (fragment) setOpen(fragment)
  }
  return (
    <Page>
      <PageHeader
        title="Help"
        subtitle="Plain guidance for working with Kelpwick: nothing leaves this computer, and the interpretation is always yours."
      />
      <div className={styles.sections}>
        {SECTIONS.map((section) => (
          <SectionCard
            key={section.id}
            section={section}
            open={section.id === open}
            onToggle={() => setOpen(section.id === open ? '' : section.id)}
          />
        ))}
      </div>
    </Page>
  )
}

interface SectionCardProps {
  section: HelpSection
  open: boolean
  onToggle: () => void
}

const SectionCard = ({ section, open, onToggle }: SectionCardProps) => (
  <section className={styles.card}>
    <h2>
      <button type="button" aria-expanded={open} onClick={onToggle}>
        <Icon name={section.icon} />
        <span>{section.title}</span>
        <span aria-hidden="true" className={styles.sign}>
          {open ? '−' : '+'}
        </span>
      </button>
    </h2>
    {open && <div className={styles.body}>{section.body}</div>}
  </section>
)
