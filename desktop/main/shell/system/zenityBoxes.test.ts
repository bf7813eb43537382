import { expect, onTestFinished, test, vi } from 'vitest'
import { standIn } from '../../../testing/standIn'
import type { MessageBox } from '../DesktopShell'
import { zenityBoxes } from './zenityBoxes'

const boxes = zenityBoxes('Kelpwick')

const question: MessageBox = {
  type: 'question',
  message: '-Close <b>“A & B”</b>?',
  detail: 'It is at C:\\new.',
  buttons: ['Keep writing', 'Close_it', 'Save first'],
  defaultId: 0,
  cancelId: 0,
}

test('a question shows its texts as they are', async () => {
  const given = standIn('zenity')
  await boxes.showMessage(question)
  expect(given()).toEqual([
    '--question',
    '--title=Kelpwick',
    '--text=-Close <b>“A & B”</b>?\n\nIt is at C:\\new.',
    '--no-markup',
    '--width=420',
    '--ok-label=Close__it',
    '--cancel-label=Keep writing',
    '--extra-button=Save first',
    '--default-cancel',
  ])
})

const answers: [what: string, output: string, code: number, index: number][] = [
  ['the button to confirm', '', 0, 1],
  ['the button to cancel, or a box that was closed', '', 1, 0],
  ['a third button', 'Save first\n', 1, 2],
]
for (const [what, output, code, index] of answers) {
  test(`${what} answers ${index}`, async () => {
    standIn('zenity', output, code)
    expect(await boxes.showMessage(question)).toBe(index)
  })
}

test('a notice has one button, which is the answer however it ends', async () => {
  const given = standIn('zenity', '', 1)
  const notice = { type: 'error', message: 'No.', buttons: ['Quit'], defaultId: 0, cancelId: 0 }
  expect(await boxes.showMessage(notice as MessageBox)).toBe(0)
  expect(given()).toContain('--error')
  expect(given()).toContain('--ok-label=Quit')
})

test('a file is chosen with its blanks and line breaks, or not at all', async () => {
  const given = standIn('zenity', '/home/Anna/first\nsecond .wav\n')
  const box = {
    title: 'Import interview audio',
    filters: [
      { name: 'Audio', extensions: ['wav', 'mp3'] },
      { name: 'All files', extensions: ['*'] },
    ],
  }
  expect(await boxes.chooseFile(box)).toBe('/home/Anna/first\nsecond .wav')
  expect(given()?.slice(2)).toEqual([
    '--file-filter=Audio | *.wav *.WAV *.mp3 *.MP3',
    '--file-filter=All files | *',
  ])
  standIn('zenity', '', 1)
  expect(await boxes.chooseFile(box)).toBeNull()
})

test('a missing program is a failure that says what to install', async () => {
  vi.stubEnv('PATH', '/nowhere')
  onTestFinished(() => void vi.unstubAllEnvs())
  await expect(boxes.showMessage(question)).rejects.toThrow(
    '“zenity” could not be started. Install it',
  )
})
