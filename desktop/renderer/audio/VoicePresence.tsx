import { AppearCard } from '../avatars/AppearCard'
import { ParticipantAvatar } from '../avatars/ParticipantAvatar'
import { HoverPopover } from '../frame/menus/HoverPopover'
import type { Asker, PlayerVoice } from './PlayerVoice'
import type { Playhead } from './usePlayhead'
import styles from './VoicePresence.module.css'
import { holderAt, voiceAt } from './voiceTurns'
import { askerWord, presenceWord } from './voiceWords'

const TOKEN = { size: 34, eyes: 'hover', smooth: true } as const

/** The two people of an interview, whoever has the floor in front. */
export function VoicePresence({ head, voice }: { head: Playhead; voice: PlayerVoice }) {
  const { current: time, playing } = head
  const { name, avatarId, tag, turns, asker } = voice
  const heard = voiceAt(turns, time)
  const holder = playing || time > 0.5 ? holderAt(turns, time) : 'participant'
  const inFront = asker ? holder : 'participant'
  const stateOf = (who: typeof holder) => ({
    'data-behind': who === inFront ? undefined : '',
    'data-heard': playing && who === heard ? '' : undefined,
  })
  return (
    <div className={styles.presence}>
      <div className={styles.tokens}>
        <span className={styles.token} {...stateOf('participant')}>
          <ParticipantAvatar {...TOKEN} name={name} color={tag} avatarId={avatarId} />
        </span>
        {asker && (
          <span className={styles.token} {...stateOf('interviewer')}>
            <AskerToken asker={asker} />
          </span>
        )}
      </div>
      <div className={styles.words}>
        <strong className={styles.name}>
          {asker && inFront === 'interviewer' ? shortName(asker) : name}
        </strong>
        <span className={styles.doing}>{presenceWord({ playing, time, heard, holder })}</span>
      </div>
    </div>
  )
}

/** Who asks, while nobody has said so. */
const YOU = 'You'

const shortName = ({ name, label, researcher }: Asker) =>
  askerWord(name) || askerWord(label) || askerWord(researcher) || YOU

function AskerToken({ asker }: { asker: Asker }) {
  const { name, label, researcher, avatarId, other, projectId } = asker
  return (
    <HoverPopover
      className={styles.asker}
      panelClassName={styles.card}
      side="below"
      hoverOpens={false}
      label={other ? 'How the interviewer appears' : 'How you appear'}
      triggerLabel={
        other
          ? `${name}, who interviewed this study: how they appear`
          : 'You, the interviewer: how you appear'
      }
      trigger={
        <ParticipantAvatar
          {...TOKEN}
          name={name || label || researcher || YOU}
          avatarId={avatarId}
        />
      }
    >
      <AppearCard projectId={projectId} />
    </HoverPopover>
  )
}
