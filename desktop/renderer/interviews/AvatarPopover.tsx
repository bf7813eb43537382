/*
 * Draws a participant’s avatar with a small pencil badge that opens a panel of other avatars. It
 * keeps no state: the avatar comes from the interview it is given, so a new choice shows once the
 * parent passes the changed record. The panel closes itself through the function that HoverPopover
 * hands to its content.
 */
import type { Ref } from 'react'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { AvatarChoices } from '../avatars/AvatarChoices'
import { ParticipantAvatar } from '../avatars/ParticipantAvatar'
import { DoneSeal } from '../frame/controls/DoneSeal'
import { Icon } from '../frame/controls/Icon'
import { HoverPopover, type HoverPopoverHandle } from '../frame/menus/HoverPopover'
import { Tooltip } from '../frame/menus/Tooltip'
import styles from './AvatarPopover.module.css'

interface AvatarPopoverProps {
  interview: TranscriptMeta
  name: string
  /**
   * Decides whether there is a seal at all. Without it, pressed has no effect.
   */
  done: boolean
  /** The mark was just said: its seal comes down once. */
  pressed: boolean
  blink: boolean
  eyes: 'near' | 'hover'
  /**
   * Passed on to the popover, so the parent holds the handle of the panel and not of the avatar.
   */
  ref: Ref<HoverPopoverHandle>
}

/** The participant as the study draws them, and the choice of another token. */
export function AvatarPopover(props: AvatarPopoverProps) {
  const { interview, name, done, pressed, blink, eyes, ref } = props
  // The same avatar_id is drawn and marked as the current choice, which keeps picture and panel in
  // agreement.
  const { id, color, avatar_id } = interview
  return (
    <Tooltip label="Change avatar">
      <span className={styles.avatar}>
        <ParticipantAvatar
          name={name}
          color={color}
          avatarId={avatar_id}
          size={34}
          blink={blink}
          eyes={eyes}
        />
        {done && <DoneSeal size="token" pressed={pressed} className={styles.seal} />}
        <HoverPopover
          ref={ref}
          label={`Change avatar for ${name}`}
          triggerDataAttrs={{ 'data-focus-label': 'Change avatar' }}
          side="below"
          hoverOpens={false}
          className={styles.trigger}
          panelClassName={styles.panel}
          trigger={
            <span className={styles.badge}>
              <Icon name="pencil" size={9} />
            </span>
          }
        >
          {(close) => (
            <AvatarChoices compact transcriptId={id} current={avatar_id} onChosen={close} />
          )}
        </HoverPopover>
      </span>
    </Tooltip>
  )
}
