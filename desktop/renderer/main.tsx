/*
 * Starts the page of the window: the loaded appearance is applied and the page-wide helpers are
 * running before React mounts `App`. The data folder is asked for on the way, and nothing waits
 * for the answer.
 */
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import { App } from './App'
import { api } from './frame/api'
import { loadAppearance } from './frame/appearance/appearance'
import { startFollowingTheLight } from './frame/appearance/followTheLight'
import { applyAppearance } from './frame/appearance/paintAppearance'
import { installDragGuard } from './frame/drags/installDragGuard'
import { hideDataFolder } from './frame/errorWords'
import { keepBusyFocus } from './frame/keepBusyFocus'
import { leaveComposing } from './frame/leaveComposing'
import { finishLastWrites } from './frame/saving/lastWrites'
import { swallowStrayPresses } from './frame/swallowStrayPresses'
import { quietTitles } from './frame/titles/quietTitles'
import { undoByWord } from './frame/undoByWord'
import './frame/base.css'

// Comes before the render below, so the first paint already has the chosen appearance.
applyAppearance(loadAppearance())
startFollowingTheLight()
leaveComposing()
quietTitles()
installDragGuard()
keepBusyFocus()
swallowStrayPresses()
undoByWord()
finishLastWrites()

// Without it, sentences are still shown, with the usual folders hidden.
api.app.paths().then(
  ({ userData }) => hideDataFolder(userData),
  () => undefined,
)

/**
 * The cast only quiets the type check: if the page has no element `root`, `createRoot` throws.
 */
const root = createRoot(document.getElementById('root') as HTMLElement)
// At once, so that the first thing painted is the screen itself.
flushSync(() => root.render(<App />))
