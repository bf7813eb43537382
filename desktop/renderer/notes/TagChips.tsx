import chips from '../frame/controls/chips.module.css'
import { pressRowKey } from '../frame/menus/pressMenuKey'

interface TagChipsProps {
  label: string
  tags: readonly string[]
  /** The tag by which the notes are filtered, if any. */
  filter: string
  onTag: (tag: string) => void
}

/** Tags to choose notes by: one at a time, and none when it is pressed again. */
export function TagChips({ label, tags, filter, onTag }: TagChipsProps) {
  const stop = tags.includes(filter) ? filter : tags[0]
  return (
    <div role="toolbar" aria-label={label} className={chips.chips} onKeyDown={pressRowKey}>
      {tags.map((tag) => (
        <button
          key={tag}
          type="button"
          tabIndex={tag === stop ? 0 : -1}
          aria-pressed={tag === filter}
          className={chips.chip}
          title={`#${tag}`}
          onClick={() => onTag(tag)}
        >
          #{tag}
        </button>
      ))}
    </div>
  )
}
