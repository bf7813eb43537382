import { countOf } from '../../../../shared/plain/countOf'
import type { DrawPassage } from '../../../coding/usePassages'
import buttons from '../../../frame/controls/buttons.module.css'
import { Icon } from '../../../frame/controls/Icon'
import text from '../../../frame/controls/text.module.css'
import { useDraft } from '../../../studio/useWorkspace'
import type { NarrativeHost } from '../NarrativeHost'
import type { AccountOutline } from '../useNarrativePassages'
import { EpisodeLine } from './EpisodeLine'
import { InterviewOrder } from './InterviewOrder'
import styles from './NarrativeTimeline.module.css'
import { useCourses } from './useCourses'

interface NarrativeTimelineProps {
  host: NarrativeHost
  account: AccountOutline
  row: DrawPassage
}

/** An account as it is told, with the order of its interviews beneath. */
export function NarrativeTimeline({ host, account, row }: NarrativeTimelineProps) {
  const { project, showsTimeline, showTimeline } = host
  const { name, transcriptIds, episodes } = account
  const courses = useCourses(project.id, transcriptIds, showsTimeline && episodes.length > 0)
  return (
    <section aria-label={`Timeline of ${name}`} className={styles.timeline}>
      <header className={styles.head}>
        <button
          type="button"
          aria-expanded={showsTimeline}
          className={buttons.quiet}
          onClick={() => showTimeline(!showsTimeline)}
        >
          <Icon name={showsTimeline ? 'chevronDown' : 'chevronRight'} />
          Timeline
        </button>
        <p className={text.small}>
          {countOf(episodes.length, 'episode')} as told, with the interview's own order beneath
        </p>
      </header>
      {showsTimeline && episodes.length === 0 && (
        <p className={styles.empty}>
          Name an episode below and it appears here in the order it is told.
        </p>
      )}
      {showsTimeline && episodes.length > 0 && (
        <div className={styles.parts}>
          <div className={styles.told}>
            <EpisodeLine host={host} account={account} row={row} />
            <InterviewOrder project={project} account={account} courses={courses} />
          </div>
          <EpisodeDetails host={host} accountId={account.id} />
        </div>
      )}
    </section>
  )
}

function EpisodeDetails({ host, accountId }: { host: NarrativeHost; accountId: string }) {
  const { road, episodeId } = host
  const episode = useDraft(road.controller, ({ accounts }) =>
    accounts.find(({ id }) => id === accountId)?.episodes.find(({ id }) => id === episodeId),
  )
  return (
    <section aria-label="Episode details" className={styles.details}>
      {episode ? (
        <>
          <h3>{episode.name}</h3>
          {episode.when.trim() && <p className={text.small}>{episode.when}</p>}
          <p className={styles.interpretation}>
            {episode.interpretation.trim() || 'No interpretation written for this episode yet.'}
          </p>
        </>
      ) : (
        <p className={text.small}>Choose a bead to read its interpretation.</p>
      )}
    </section>
  )
}
