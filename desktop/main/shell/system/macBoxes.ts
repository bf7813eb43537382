import { basename, dirname } from 'node:path'
import type { MessageBox, NativeBoxes } from '../DesktopShell'
import { runProgram } from './runProgram'

/** Shows one box of the system's scripting additions; dismissing it ends the script with a failure. */
const SCRIPT = `function run([kind, text]) {
  const application = Application.currentApplication()
  application.includeStandardAdditions = true
  application.activate()
  const { headline, folder, ...box } = JSON.parse(text)
  if (headline) return application.displayAlert(headline, box).buttonReturned
  if (folder) box.defaultLocation = Path(folder)
  return application[kind](box).toString()
}`

const SEVERITY: Record<MessageBox['type'], string> = {
  info: 'informational',
  question: 'informational',
  warning: 'warning',
  error: 'critical',
}

/** Boxes on a Mac, where a message has at most three buttons. */
export const macBoxes: NativeBoxes = {
  async showMessage({ type, message, detail = '', buttons, defaultId, cancelId }) {
    const chosen = await show('displayAlert', {
      headline: message,
      message: detail,
      as: SEVERITY[type],
      buttons,
      defaultButton: buttons[defaultId],
      cancelButton: buttons[cancelId],
    })
    return chosen === null ? cancelId : buttons.indexOf(chosen)
  },
  chooseFile({ title, filters }) {
    const extensions = filters.flatMap((filter) => filter.extensions)
    const any = extensions.length === 0 || extensions.includes('*')
    return show('chooseFile', { withPrompt: title, ...(!any && { ofType: extensions }) })
  },
  chooseFolder: ({ title, message }) => show('chooseFolder', { withPrompt: message ?? title }),
  chooseTarget: ({ title, message, defaultPath }) =>
    show('chooseFileName', {
      withPrompt: message ?? title,
      defaultName: basename(defaultPath),
      folder: dirname(defaultPath),
    }),
}

async function show(kind: string, box: object): Promise<string | null> {
  const args = ['-l', 'JavaScript', '-e', SCRIPT, kind, JSON.stringify(box)]
  const { code, output } = await runProgram('osascript', args)
  return code === 0 ? output.replace(/\n$/, '') : null
}
