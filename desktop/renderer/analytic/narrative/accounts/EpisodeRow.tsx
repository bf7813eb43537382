import { Fragment } from 'react'
import { countOf } from '../../../../shared/plain/countOf'
import type { DrawPassage } from '../../../coding/usePassages'
import buttons from '../../../frame/controls/buttons.module.css'
import fields from '../../../frame/controls/fields.module.css'
import text from '../../../frame/controls/text.module.css'
import { useRevealed } from '../../../frame/useRevealed'
import { Field } from '../../../studio/Field'
import { useDraft } from '../../../studio/useWorkspace'
import { editEpisode, reorderEpisodes } from '../accountChanges'
import { MoveButtons } from '../MoveButtons'
import type { NarrativeHost } from '../NarrativeHost'
import type { AccountOutline, EpisodeOutline } from '../useNarrativePassages'
import styles from './EpisodeRow.module.css'
import { RemoveEpisode } from './RemoveEpisode'
import type { AccountDesk } from './useAccountDesk'

interface EpisodeRowProps {
  host: NarrativeHost
  desk: AccountDesk
  row: DrawPassage
  account: AccountOutline
  episode: EpisodeOutline
  /** Its place in the account. */
  at: number
}

/** An episode of an account, with all that belongs to it while it is open. */
export function EpisodeRow(props: EpisodeRowProps) {
  const { host, desk, account, episode, at } = props
  const { road, selected, episodeId, chooseEpisode } = host
  const { id, name, evidenceIds } = episode
  const isOpen = desk.openEpisode === id
  const isInHand = id === episodeId && account.id === selected
  const row = useRevealed<HTMLLIElement>(isInHand)
  return (
    <li ref={row} className={styles.episode}>
      <div className={styles.head}>
        <button
          type="button"
          aria-pressed={isInHand}
          aria-expanded={isOpen}
          className={styles.name}
          onClick={() => {
            desk.take(account.id)
            chooseEpisode(id)
            desk.setOpenEpisode(isOpen ? '' : id)
          }}
        >
          <span className={text.twoLines}>{name}</span>
          <span className={text.small}>{countOf(evidenceIds.length, 'passage')}</span>
        </button>
        <MoveButtons
          name={name}
          arrows={['↑', '↓']}
          at={at}
          total={account.episodes.length}
          onMove={(to) => reorderEpisodes(road, account.id, id, to)}
        />
      </div>
      {isOpen && <EpisodeContent {...props} />}
    </li>
  )
}

function EpisodeContent({ host, row, account, episode }: EpisodeRowProps) {
  const { road } = host
  const { id, evidenceIds } = episode
  const edit = (change: Parameters<typeof editEpisode>[3]) =>
    editEpisode(road, account.id, id, change)
  return (
    <div className={styles.content}>
      <EpisodeFields host={host} accountId={account.id} episodeId={id} />
      <div>
        {evidenceIds.map((passageId) => (
          <Fragment key={passageId}>
            {row(
              passageId,
              <button
                type="button"
                className={buttons.quiet}
                onClick={() =>
                  edit(({ evidenceIds }) => ({
                    evidenceIds: evidenceIds.filter((linked) => linked !== passageId),
                  }))
                }
              >
                Remove link
              </button>,
            )}
          </Fragment>
        ))}
        {evidenceIds.length === 0 && (
          <p className={fields.hint}>
            Add passages from the left. They stay where they were marked.
          </p>
        )}
      </div>
      <RemoveEpisode host={host} accountId={account.id} episodeId={id} />
    </div>
  )
}

interface EpisodeFieldsProps {
  host: NarrativeHost
  accountId: string
  episodeId: string
}

/** Drawn again with every letter, and nothing else of the episode is. */
function EpisodeFields({ host, accountId, episodeId }: EpisodeFieldsProps) {
  const { road } = host
  const episode = useDraft(road.controller, ({ accounts }) =>
    accounts.find(({ id }) => id === accountId)?.episodes.find(({ id }) => id === episodeId),
  )
  if (!episode) return null
  const write = (name: 'name' | 'when' | 'interpretation') => ({
    value: episode[name],
    change: (text: string) => editEpisode(road, accountId, episodeId, () => ({ [name]: text })),
  })
  return (
    <>
      <Field label="Episode name" rows={1} {...write('name')} />
      <Field
        label="Narrated time or sequence"
        rows={2}
        placeholder="How is time or sequence described, including uncertainty or shifts?"
        {...write('when')}
      />
      <Field label="Episode interpretation" {...write('interpretation')} />
    </>
  )
}
