import { once } from 'node:events'
import { readdirSync, readFileSync, readlinkSync } from 'node:fs'
import { type AddressInfo, createServer } from 'node:net'
import { expect, onTestFinished, test, vi } from 'vitest'
import { openTestWindow } from '../../../testing/openTestWindow'

vi.setConfig({ testTimeout: 30_000 })

/** This process and all that it started, by what the system says of each. */
function processTree(): string[] {
  const parents = readdirSync('/proc').flatMap((pid) => {
    try {
      return [[pid, /\) \S (\d+)/.exec(readFileSync(`/proc/${pid}/stat`, 'utf8'))?.[1]]]
    } catch {
      return []
    }
  })
  const below = (pid: string): string[] => [
    pid,
    ...parents.flatMap(([child = '', parent]) => (parent === pid ? below(child) : [])),
  ]
  return below(String(process.pid))
}

/** Network sockets that are open anywhere in the tree. */
function openSockets(): string[] {
  const network = ['tcp', 'tcp6', 'udp', 'udp6', 'raw', 'raw6'].flatMap((kind) =>
    readFileSync(`/proc/net/${kind}`, 'utf8')
      .split('\n')
      .slice(1)
      .map((line) => `socket:[${line.trim().split(/\s+/)[9]}]`),
  )
  return processTree().flatMap((pid) => {
    try {
      return readdirSync(`/proc/${pid}/fd`)
        .map((fd) => readlinkSync(`/proc/${pid}/fd/${fd}`))
        .filter((link) => network.includes(link))
    } catch {
      return []
    }
  })
}

test('no network socket opens, whatever the page tries to reach', async () => {
  let visits = 0
  const server = createServer(() => visits++).listen(0, '127.0.0.1')
  onTestFinished(() => void server.close())
  await once(server, 'listening')
  const ours = openSockets()
  const { evaluate } = await openTestWindow()
  const reached = await evaluate(`(async () => {
    const address = 'http://127.0.0.1:${(server.address() as AddressInfo).port}/'
    const outcome = (thing, good, bad = 'error') =>
      new Promise((done) => { thing['on' + good] = () => done(good); thing['on' + bad] = () => done(bad) })
    const said = new Promise((done) => { onmessage = ({ data }) => done(data) })
    const frame = document.createElement('iframe')
    frame.sandbox = 'allow-scripts'
    frame.srcdoc = '<script>fetch("' + address + '").catch(() => top.postMessage("refused, " + typeof RTCPeerConnection, "*"))</script>'
    document.body.append(frame)
    return [
      await fetch(address, { mode: 'no-cors' }).then(() => 'load', () => 'error'),
      await outcome(new WebSocket(address.replace('http', 'ws')), 'open'),
      await outcome(Object.assign(new Image(), { src: address }), 'load'),
      await said,
      typeof RTCPeerConnection,
    ]
  })()`)
  expect(reached).toEqual(['error', 'error', 'error', 'refused, undefined', 'undefined'])
  expect(visits).toBe(0)
  expect(openSockets()).toEqual(ours)
})
