import { join } from 'node:path'
import type { focus } from '../../bridge/catalogue/focus'
import { chooseTarget } from '../requests/chooseTarget'
import type { Handlers } from '../requests/handlers'
import { writeSafely } from '../store/writeSafely'

export const focusRequests: Handlers<typeof focus> = {
  async saveImage({ desktop }, bytes, suggestedName) {
    const path = await chooseTarget(desktop, '.png', {
      title: 'Save your Focus Harvest',
      buttonLabel: 'Save image',
      defaultPath: join(desktop.documentsFolder, pictureFileName(suggestedName)),
      filters: [{ name: 'PNG image', extensions: ['png'] }],
    })
    if (!path) return null
    writeSafely(path, bytes)
    return { output_path: path }
  },
}

function pictureFileName(suggested: string): string {
  const plain = suggested.replace(/[^\w\s.-]/g, '').trim()
  const name = plain.slice(0, 80) || 'Focus Harvest'
  return name.endsWith('.png') ? name : `${name}.png`
}
