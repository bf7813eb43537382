import { type FocusEvent, type KeyboardEvent, useRef } from 'react'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { changeTheme } from '../../../shared/reflexive/themeChanges'
import { flushProject } from '../../frame/saving/unsavedWork'
import { askWhy } from '../decisions/askWhy'
import { GrowingField } from '../GrowingField'
import { focusClaim, focusTheme } from './showTheme'
import styles from './ThemeClaim.module.css'
import { type ThemeDesk, useThemeDesk } from './ThemeDesk'

interface ThemeClaimProps {
  theme: ReflexiveTheme
  size?: 'card' | 'panel'
}

/** What a theme says: its name, and the idea that holds its passages together. */
export function ThemeClaim({ theme, size = 'card' }: ThemeClaimProps) {
  const desk = useThemeDesk()
  const { id, name, concept, status } = theme
  /** As it was when one began to write the name; nothing while one doesn't. */
  const before = useRef<Pick<ReflexiveTheme, 'name' | 'status'>>(undefined)

  function rename(name: string) {
    const wasIncluded = before.current?.status === 'included'
    desk.road.edit((state) =>
      changeTheme(state, id, ({ status }) => ({
        name,
        status: statusNamed(name, status, wasIncluded),
      })),
    )
  }
  function leaveName({ currentTarget }: FocusEvent) {
    // Another window has the focus, and one comes back to this field.
    if (document.activeElement === currentTarget) return
    const was = before.current?.name ?? ''
    const now = desk.theme(id)?.name ?? ''
    before.current = undefined
    if (was.trim() && now.trim() && was !== now) void askAboutName(desk, id, was)
  }
  function pressInName(event: KeyboardEvent<HTMLTextAreaElement>) {
    if (event.key !== 'Enter' || event.shiftKey) return
    event.preventDefault()
    if (!concept.trim()) focusClaim(id, 'concept')
    else if (!focusTheme(id)) event.currentTarget.blur()
  }
  function pressInConcept(event: KeyboardEvent) {
    if (event.key !== 'Tab' || event.shiftKey || name.trim()) return
    event.preventDefault()
    focusClaim(id, 'name')
  }
  return (
    <div data-theme-claim={id} data-size={size} className={styles.claim}>
      <GrowingField
        label="Theme name"
        hidesLabel
        name="name"
        placeholder="Name this theme"
        className={styles.name}
        value={name}
        change={rename}
        onFocus={() => {
          before.current ??= { name, status }
        }}
        onBlur={leaveName}
        onKeyDown={pressInName}
      />
      <GrowingField
        label="Central organising concept"
        hidesLabel
        name="concept"
        placeholder="What do these passages share?"
        className={styles.concept}
        value={concept}
        change={(concept) => desk.road.edit((state) => changeTheme(state, id, () => ({ concept })))}
        onKeyDown={pressInConcept}
      />
    </div>
  )
}

/** Without a name, a theme can't stand in the findings. It is back there as soon as it has one again. */
function statusNamed(
  name: string,
  status: ReflexiveTheme['status'],
  wasIncluded: boolean,
): ReflexiveTheme['status'] {
  if (!name.trim()) return status === 'included' ? 'developing' : status
  return wasIncluded && status === 'developing' ? 'included' : status
}

/** The name is a step of its own once it is stored, and that is the one to explain. */
async function askAboutName(desk: ThemeDesk, themeId: string, subject: string): Promise<void> {
  try {
    await flushProject(desk.road.projectId)
    await askWhy(desk, { themeId, kind: 'rename', subject })
  } catch (failure) {
    desk.road.fail(failure)
  }
}
