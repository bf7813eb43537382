/*
 * Keeps one desk for as long as the studio is open and reads the theme and code in hand from it.
 * The desk starts from the place worked in last, and effects then repair it when a theme, a code
 * or a ticked code disappears. Changes of stage, interview or theme are written back as the recent
 * place, for the next opening to start from.
 */
import { useEffect, useLayoutEffect, useMemo, useState } from 'react'
import type { ReflexiveState } from '../../shared/reflexive/reflexiveState'
import { isInFindings } from '../../shared/reflexive/themes'
import { useAskedCode } from '../coding/useAskedCode'
import { usePart } from '../frame/SharedState'
import { type StudioRoad, useBusy, useDraft } from '../studio/useWorkspace'
import { changeCount } from '../study/changeCount'
import { recordIn } from '../study/recordIn'
import { useCodes } from '../study/useStored'
import { dropStaleQuestions } from './decisions/askWhy'
import { readRecentPlace, writeRecentPlace } from './recentPlace'
import type { Stage } from './stages'
import { ThemeDesk } from './themes/ThemeDesk'

/** The theme and the code in hand, and where the researcher last worked. */
export function useThemeInHand(
  road: StudioRoad<ReflexiveState>,
  { stage, caseId }: { stage: Stage; caseId: string },
) {
  const { projectId, controller, fail } = road
  const asked = useAskedCode()
  const [recent, setRecent] = useState(() => readRecentPlace(projectId))
  // Made once, in the state initialiser. A remembered theme that has since been archived or
  // removed gives way to the first one that is not archived, and with no themes the id is
  // undefined.
  const [desk] = useState(() => {
    const themes = controller.get().themes.filter(({ archived }) => !archived)
    const theme = themes.find(({ id }) => id === recent?.themeId) ?? themes[0]
    const desk = new ThemeDesk(road, theme?.id)
    desk.set({ codeId: asked })
    return desk
  })
  const themeId = usePart(desk, (state) => state.themeId)
  const codeId = usePart(desk, (state) => state.codeId)

  // Undoing can take away what was just made.
  const isGone = useDraft(
    controller,
    ({ themes }) => themeId !== '' && !themes.some(({ id }) => id === themeId),
  )
  // A layout effect, so the replacement is in hand before anything is painted. An empty id does
  // not count as gone, so having no theme left does not set this off again.
  useLayoutEffect(() => {
    if (isGone) desk.select(desk.firstTheme())
  }, [desk, isGone])
  const codes = useCodes(projectId).value
  const isBusy = useBusy(controller)
  useLayoutEffect(() => {
    // What takes a code away may have another one to put in its place.
    if (isBusy || !codes) return
    if (codeId && !recordIn(codes, codeId)) desk.set({ codeId: '' })
    // The ticks are set only when some were dropped. With three ticked and one code deleted, two
    // remain and are stored; with none deleted the desk is left alone.
    const ticked = desk.get().ticked.filter((id) => recordIn(codes, id))
    if (ticked.length < desk.get().ticked.length) desk.set({ ticked })
  }, [desk, codes, codeId, isBusy])
  useEffect(() => {
    const look = () => void dropStaleQuestions(desk).catch(fail)
    // An undo counts too, wherever it was asked for.
    return changeCount.subscribe(look)
  }, [desk, fail])

  // The overview and orientation are not places of work, so passing through them keeps the earlier
  // record.
  useEffect(() => {
    if (stage === 'home' || stage === 'orientation') return
    const place = { stage, caseId, themeId }
    setRecent(place)
    writeRecentPlace(projectId, place)
  }, [projectId, stage, caseId, themeId])

  const choices = useMemo(
    () => ({
      selectTheme: (themeId: string) => desk.select(themeId),
      selectCode: (codeId: string) => desk.set({ codeId }),
      /** Whoever turns to the findings writes on, with a theme of them in hand. */
      beginWriting() {
        desk.set({ accountView: 'write' })
        // A theme that is already in the findings stays in hand. Otherwise the first included one
        // is taken, or an empty id if there is none.
        const included = controller.get().themes.filter(isInFindings)
        const { themeId } = desk.get()
        if (!included.some(({ id }) => id === themeId)) desk.select(included[0]?.id ?? '')
      },
    }),
    [desk, controller],
  )
  return { desk, recent, themeId, codeId, ...choices }
}
