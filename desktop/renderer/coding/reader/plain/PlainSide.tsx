/*
 * Decides what stands beside the text: the journal, or the passages with a composer for chosen
 * words. Both choices are read from the pane's state, so the text and the switch change this side
 * without calling it. While the composer is open the list is only hidden, not taken away. The
 * composer is keyed by turn, range and voice marking, so other words get a new one with fresh
 * local state.
 */
import { useSteadyFocus } from '../../../frame/useSteadyFocus'
import { PassagesList } from '../PassagesList'
import type { ReaderProps } from '../ReaderProps'
import { useReader } from '../useReader'
import { Composer } from './Composer'
import { FrameworkReference } from './FrameworkReference'
import { isNoting, offersSwitch } from './isNoting'
import { Overlapping } from './Overlapping'
import styles from './PlainSide.module.css'
import { SideSwitch } from './SideSwitch'
import { VoiceMarks } from './VoiceMarks'

/** Beside the text: its codes and what is done with chosen words, or the journal. */
export function PlainSide(props: ReaderProps) {
  const { pane, host } = props
  // Words may be chosen while the picker is closed. This is undefined then, so no composer appears
  // and the list stays in view.
  const chosen = useReader(pane, ({ chosen, isPickerOpen }) => (isPickerOpen ? chosen : undefined))
  const isMarkingVoice = useReader(pane, (state) => state.isMarkingVoice)
  // The journal goes before all else here: while it shows, framework, composer and list are
  // unmounted, even with words chosen.
  const isJournalShown = useReader(pane, (state) => isNoting(host, state))
  const isFrameworkOpen = useReader(pane, (state) => state.isFrameworkOpen)
  const steady = useSteadyFocus<HTMLDivElement>()
  return (
    <div className={styles.side}>
      {offersSwitch(host) && <SideSwitch pane={pane} host={host} />}
      {isJournalShown ? (
        host.journal
      ) : (
        <aside aria-label="Coding material" className={styles.material}>
          {isFrameworkOpen && host.framework && <FrameworkReference {...props} />}
          <Overlapping {...props} />
          {chosen && (
            <Composer
              key={[chosen.turn.id, chosen.start, chosen.end, isMarkingVoice].join()}
              {...props}
              chosen={chosen}
              isMarkingVoice={isMarkingVoice}
            />
          )}
          {/* Hundreds of cards would take their time to be made again after each code. */}
          <div hidden={chosen !== undefined} className={styles.listed} {...steady}>
            <PassagesList {...props} />
            <VoiceMarks {...props} />
          </div>
        </aside>
      )}
    </div>
  )
}
