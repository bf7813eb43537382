import { type MouseEvent, useMemo } from 'react'
import styles from './NotePreview.module.css'
import { renderMarkdown } from './renderMarkdown'

interface NotePreviewProps {
  text: string
  names: ReadonlySet<string>
  /** Without these, links and tags lead nowhere. */
  onWikiLink?: (target: string) => void
  onTag?: (tag: string) => void
}

/** A note as it reads, with links to other notes and tags that lead on. */
export function NotePreview({ text, names, onWikiLink, onTag }: NotePreviewProps) {
  const html = useMemo(() => ({ __html: renderMarkdown(text, names) }), [text, names])

  function follow(event: MouseEvent) {
    const mark = (event.target as Element).closest<HTMLElement>('[data-wiki], [data-tag]')
    if (!mark) return
    event.preventDefault()
    const { wiki, tag } = mark.dataset
    if (tag !== undefined) onTag?.(tag)
    else if (wiki !== undefined) onWikiLink?.(wiki)
  }

  return (
    // biome-ignore lint/a11y: the links inside are pressed, by whatever means.
    <div
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll.
      tabIndex={0}
      className={styles.preview}
      onClick={follow}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: sanitised where it is made.
      dangerouslySetInnerHTML={html}
    />
  )
}
