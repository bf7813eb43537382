import { expect, test, vi } from 'vitest'
import { openTestWindow } from '../../../testing/openTestWindow'
import type { MessageSender } from '../DesktopShell'

vi.setConfig({ testTimeout: 30_000 })

test('a text comes with the frame that sent it, and its answer goes back there alone', async () => {
  const senders: Record<string, MessageSender> = {}
  const { evaluate } = await openTestWindow({
    files: {
      'inside.html': '<script>channel.listen((text) => { top.heard = "frame " + text })</script>',
    },
    onMessage: (text, sender) => {
      senders[text] = sender
      sender.reply(`to ${text}`)
    },
  })
  await evaluate(`new Promise((loaded) => {
    const frame = document.createElement('iframe')
    frame.src = '/inside.html?private#word'
    frame.onload = loaded
    document.body.append(frame)
  })`)
  await evaluate(`frames[0].channel.send('inside')`)
  await expect.poll(() => evaluate('window.heard')).toBe('frame to inside')
  expect(senders.inside).toMatchObject({
    topFrame: false,
    address: 'https://kelpwick.invalid/inside.html',
  })
})

test('long and short texts arrive whole and in order, both ways', async () => {
  const long = '“Anaïs” 🐚\u0000'.repeat(200_000)
  const received: string[] = []
  const { window, evaluate } = await openTestWindow({ onMessage: (text) => received.push(text) })
  await evaluate('void channel.listen(channel.send)')
  for (const text of ['first', long, '', 'last']) window.post(text)
  await expect.poll(() => received).toContain('last')
  expect(received.map((text) => (text === long ? 'long' : text))).toEqual([
    'first',
    'long',
    '',
    'last',
  ])
})
