import { Toggles } from '../../frame/controls/Toggles'
import { type StudioDesk, useDesk } from '../StudioDesk'

const VIEWS = { compare: 'Compare cases', themes: 'Build group themes' }

/** How all interviews are worked on together. */
export function CrossToggle({ desk }: { desk: StudioDesk }) {
  const view = useDesk(desk, ({ crossView }) => crossView)
  return (
    <Toggles
      label="Cross-case view"
      names={VIEWS}
      value={view === 'map' ? 'themes' : view}
      onChoose={(chosen) => desk.chooseCrossView(chosen)}
    />
  )
}
