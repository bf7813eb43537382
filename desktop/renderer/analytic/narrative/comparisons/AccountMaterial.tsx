/*
 * Draws one account for reading: its notes, the way to its interviews, and one episode with its
 * source passages. AccountMaterial lays out the whole and leaves the interviews to ReadInterviews
 * and the arrangement to Episodes. Nothing is edited here; the buttons lead elsewhere through the
 * host. The only state is which episode is chosen, and it starts afresh for another account.
 */
import { Fragment, useState } from 'react'
import type {
  NarrativeAccountRecord,
  NarrativeEpisode,
} from '../../../../shared/analytic/analyticState'
import type { DrawPassage } from '../../../coding/usePassages'
import buttons from '../../../frame/controls/buttons.module.css'
import { Fold } from '../../../frame/controls/Fold'
import fields from '../../../frame/controls/fields.module.css'
import { LazyFold } from '../../../frame/controls/LazyFold'
import { Notice } from '../../../frame/controls/Notice'
import { Select } from '../../../frame/controls/Select'
import text from '../../../frame/controls/text.module.css'
import { recordIn } from '../../../study/recordIn'
import type { NarrativeHost } from '../NarrativeHost'
import styles from './AccountMaterial.module.css'

interface AccountMaterialProps {
  host: NarrativeHost
  account: NarrativeAccountRecord
  /**
   * Given a passage id, draws that passage.
   */
  quote: DrawPassage
}

/** An account to be read beside another: what was written about it, and its episodes one at a time. */
export function AccountMaterial({ host, account, quote }: AccountMaterialProps) {
  // An empty voice or interpretation leaves its fold out, whereas an empty context keeps its
  // section, with a line to say that nothing is written.
  const { name, archived, context, voice, interpretation, episodes } = account
  return (
    <div className={styles.material}>
      <h4 title={name} className={text.twoLines}>
        {name}
      </h4>
      {archived && <Notice tone="warn">Archived account</Notice>}
      <div className={styles.ways}>
        <button
          type="button"
          className={buttons.quiet}
          onClick={() => host.openAccount(account.id)}
        >
          Open account
        </button>
        <ReadInterviews host={host} account={account} />
      </div>
      <section aria-label="Context">
        <h5>Context</h5>
        <p className={styles.written}>{context || 'No account context written yet.'}</p>
      </section>
      {voice && (
        <Fold title="Voice, audience and telling">
          <p className={styles.written}>{voice}</p>
        </Fold>
      )}
      {interpretation && (
        <Fold title="Account interpretation">
          <p className={styles.written}>{interpretation}</p>
        </Fold>
      )}
      <section aria-label="Episodes">
        <h5>
          Episodes <span className={text.quiet}>{episodes.length}</span>
        </h5>
        {episodes.length > 0 ? (
          <Episodes key={account.id} name={name} episodes={episodes} quote={quote} />
        ) : (
          <p className={fields.hint}>No episodes arranged yet.</p>
        )}
      </section>
    </div>
  )
}

/**
 * A single interview gets a plain button. Otherwise there is a fold with a button for each, and
 * its title gives the number, which may be 0.
 */
function ReadInterviews({ host, account }: Omit<AccountMaterialProps, 'quote'>) {
  const { project, go } = host
  const { transcriptIds } = account
  // Shared by both layouts, which differ in the words alone. An interview that the project no
  // longer holds keeps its button, disabled, so the link stays visible.
  const read = (id: string, words: string) => (
    <button
      key={id}
      type="button"
      className={buttons.quiet}
      disabled={!recordIn(project.transcripts, id)}
      onClick={() => go('read', { caseId: id, mode: 'familiarise', jump: undefined })}
    >
      {words}
    </button>
  )
  // The length has to be tested too, since the first id is also there when several interviews are
  // linked.
  const [only] = transcriptIds
  if (only !== undefined && transcriptIds.length === 1) return read(only, 'Read interview')
  return (
    <Fold title={`Read interviews (${transcriptIds.length})`}>
      {transcriptIds.map((id) =>
        read(id, recordIn(project.transcripts, id)?.title || 'Unavailable interview'),
      )}
    </Fold>
  )
}

interface EpisodesProps {
  /** Of the account. */
  name: string
  /**
   * Their order is the arrangement itself. The numbers in the list come from the place, so the
   * third is shown as “3.” and its name, and moving an episode renumbers the rest.
   */
  episodes: readonly NarrativeEpisode[]
  quote: DrawPassage
}

function Episodes({ name, episodes, quote }: EpisodesProps) {
  // Empty until a choice is made. The parent keys this component by account id, so a choice
  // doesn't carry over to another account.
  const [chosenId, choose] = useState('')
  // Falls back to the first episode, both before a choice and after the chosen one has been
  // removed.
  const chosen = recordIn(episodes, chosenId) ?? episodes[0]
  // Covers an empty list, for which there is no first episode either.
  if (!chosen) return null
  // The passages are handed to LazyFold as a function, so quote isn't called while this component
  // itself renders. They keep the order of evidenceIds.
  const { when, interpretation, evidenceIds } = chosen
  return (
    <div className={styles.episode}>
      <label className={fields.group}>
        <span className={text.small}>Episode in your arrangement</span>
        <Select
          aria-label={`Episode in ${name}`}
          value={chosen.id}
          onChange={({ target }) => choose(target.value)}
        >
          {episodes.map(({ id, name }, at) => (
            <option key={id} value={id}>{`${at + 1}. ${name}`}</option>
          ))}
        </Select>
      </label>
      {when && <p className={text.small}>{when}</p>}
      {interpretation && <p className={styles.written}>{interpretation}</p>}
      <LazyFold title={`Source passages (${evidenceIds.length})`}>
        {() =>
          evidenceIds.length > 0 ? (
            evidenceIds.map((id) => <Fragment key={id}>{quote(id)}</Fragment>)
          ) : (
            <p className={fields.hint}>No source passages linked to this episode yet.</p>
          )
        }
      </LazyFold>
    </div>
  )
}
