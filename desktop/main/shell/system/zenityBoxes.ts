import type { FileFilter, MessageBox, NativeBoxes } from '../DesktopShell'
import { runProgram } from './runProgram'

/** Boxes on Linux. */
export const zenityBoxes = (name: string): NativeBoxes => ({
  async showMessage(box) {
    const { code, output } = await runProgram('zenity', messageArguments(name, box))
    const extra = box.buttons.findIndex((label) => asLabel(label) === lineOf(output))
    if (extra >= 0) return extra
    return code === 0 ? okId(box) : box.cancelId
  },
  chooseFile: ({ title, filters }) => choosePath(title, filters.map(filterArgument)),
  chooseFolder: ({ title }) => choosePath(title, ['--directory']),
  // This box takes no text for its button.
  chooseTarget: ({ title, filters, defaultPath }) =>
    choosePath(title, [
      '--save',
      '--confirm-overwrite',
      `--filename=${defaultPath}`,
      ...filters.map(filterArgument),
    ]),
})

async function choosePath(title: string, args: string[]): Promise<string | null> {
  const box = ['--file-selection', `--title=${title}`, ...args]
  const { code, output } = await runProgram('zenity', box)
  return code === 0 && output ? lineOf(output) : null
}

const lineOf = (output: string) => output.replace(/\n$/, '')

/** A single underscore would mark the next letter as a shortcut. */
const asLabel = (text: string) => text.replaceAll('_', '__')

/** The button that Return presses; Escape presses the one to cancel. */
const okId = ({ buttons, cancelId }: MessageBox) => (cancelId === 0 && buttons.length > 1 ? 1 : 0)

function messageArguments(name: string, box: MessageBox): string[] {
  const { type, message, detail, buttons, defaultId, cancelId } = box
  const [ok = '', cancel = '', ...extra] = [
    buttons[okId(box)],
    buttons[cancelId],
    ...buttons.filter((_, index) => index !== okId(box) && index !== cancelId),
  ].map((label = '') => asLabel(label))
  const shown = [
    `--title=${name}`,
    `--text=${detail ? `${message}\n\n${detail}` : message}`,
    '--no-markup',
    '--width=420',
    `--ok-label=${ok}`,
  ]
  if (buttons.length === 1) return [`--${type === 'question' ? 'info' : type}`, ...shown]
  return [
    '--question',
    ...shown,
    `--cancel-label=${cancel}`,
    ...extra.map((label) => `--extra-button=${label}`),
    ...(defaultId === cancelId ? ['--default-cancel'] : []),
  ]
}

/** Names of files count without regard to case. */
function filterArgument({ name, extensions }: FileFilter): string {
  const patterns = extensions.flatMap((extension) =>
    extension === '*' ? ['*'] : [`*.${extension}`, `*.${extension.toUpperCase()}`],
  )
  return `--file-filter=${name} | ${patterns.join(' ')}`
}
