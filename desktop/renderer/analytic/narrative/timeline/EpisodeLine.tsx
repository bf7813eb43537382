import { type DragEvent, Fragment, useState } from 'react'
import { countOf } from '../../../../shared/plain/countOf'
import type { DrawPassage } from '../../../coding/usePassages'
import text from '../../../frame/controls/text.module.css'
import { nameCarried } from '../../../frame/drags/DragPreview'
import { useRowsInReach } from '../../../frame/useRowsInReach'
import { reorderEpisodes } from '../accountChanges'
import { MoveButtons } from '../MoveButtons'
import type { NarrativeHost } from '../NarrativeHost'
import type { AccountOutline } from '../useNarrativePassages'
import styles from './EpisodeLine.module.css'

const EPISODE = 'application/x-kw-narrative-episode'

interface EpisodeLineProps {
  host: NarrativeHost
  account: AccountOutline
  row: DrawPassage
}

/** The episodes of an account in the order told, which can be dragged into another. */
export function EpisodeLine({ host, account, row }: EpisodeLineProps) {
  const { road, episodeId, chooseEpisode } = host
  const { id: accountId, episodes } = account
  const { rows, end } = useRowsInReach(episodes, 8)
  const [target, setTarget] = useState('')

  const move = (id: string, to: number) => reorderEpisodes(road, accountId, id, to)
  function lift({ dataTransfer }: DragEvent, { id, name }: { id: string; name: string }) {
    dataTransfer.effectAllowed = 'move'
    dataTransfer.setData(EPISODE, JSON.stringify({ accountId, id }))
    nameCarried(dataTransfer, name)
  }
  /** Where it is dropped, it takes the place of what is there. */
  const landing = (id: string, at: number) => ({
    onDragOver: (event: DragEvent) => {
      if (!event.dataTransfer.types.includes(EPISODE)) return
      event.preventDefault()
      event.dataTransfer.dropEffect = 'move'
      setTarget(id)
    },
    onDragLeave: ({ currentTarget, relatedTarget }: DragEvent) => {
      if (!currentTarget.contains(relatedTarget as Node | null)) setTarget('')
    },
    onDrop: (event: DragEvent) => {
      event.preventDefault()
      setTarget('')
      const dropped = episodeIn(event.dataTransfer.getData(EPISODE))
      if (dropped?.accountId === accountId) move(dropped.id, at)
    },
  })

  return (
    <ol
      aria-label="Episodes in narrated order"
      className={styles.line}
      onFocus={({ target }) => target.matches(':focus-visible') && showWhole(target)}
    >
      {rows.map(({ id, name, when, evidenceIds }, at) => (
        <li
          key={id}
          data-target={id === target || undefined}
          className={styles.bead}
          {...landing(id, at)}
        >
          <button
            type="button"
            aria-pressed={id === episodeId}
            draggable
            className={styles.episode}
            onDragStart={(event) => lift(event, { id, name })}
            onClick={() => chooseEpisode(id)}
          >
            <span className={text.twoLines}>{`${at + 1}. ${name}`}</span>
            <small className={text.small}>{countOf(evidenceIds.length, 'passage')}</small>
          </button>
          <MoveButtons
            name={name}
            where=" on the timeline"
            arrows={['←', '→']}
            at={at}
            total={episodes.length}
            onMove={(to) => move(id, to)}
          />
          {when.trim() && (
            <p title={when} className={`${text.small} ${text.twoLines}`}>
              {when}
            </p>
          )}
          <Passages ids={evidenceIds} row={row} />
        </li>
      ))}
      {end && <li aria-hidden="true">{end}</li>}
    </ol>
  )
}

/** By itself, the browser scrolls across only to what is nearly hidden. */
const showWhole = (control: Element) =>
  control.scrollIntoView({ block: 'nearest', inline: 'nearest' })

function Passages({ ids, row }: { ids: readonly string[]; row: DrawPassage }) {
  const { rows, end } = useRowsInReach(ids, 4)
  return (
    <div>
      {rows.map((id) => (
        // Which episode they are in is said above them.
        <Fragment key={id}>{row(id, undefined, '')}</Fragment>
      ))}
      {end}
      {ids.length === 0 && <p className={text.small}>No passages linked yet.</p>}
    </div>
  )
}

/** What was dropped; nothing for what isn't an episode. */
function episodeIn(dropped: string): { accountId: string; id: string } | undefined {
  try {
    const { accountId, id } = JSON.parse(dropped)
    return { accountId, id }
  } catch {
    return undefined
  }
}
