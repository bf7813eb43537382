/*
 * Runs the shell as a process that a test can steer: events go out as lines, and each line that
 * comes in is a command. The window opens only if the instance lock is taken; otherwise the
 * process quits at once.
 */
import { createInterface } from 'node:readline'
import { createChromiumShell } from '../main/shell/createChromiumShell'

// The smallest application there is, for tests of how one starts and ends. It says what happens in lines.

const [pageFolder = '', dataFolder = '', ...rest] = process.argv.slice(2)
const say = (line: string) => console.log(line)

/**
 * Read when the window is asked to close. Only "refuse" changes it, and nothing sets it back.
 */
let agrees = true
const shell = createChromiumShell({ applicationFolder: pageFolder })
shell.setDataFolder(dataFolder)
shell.onQuit(() => say('last task'))
if (await shell.takeInstanceLock(() => say('launched again'))) {
  say(`started with ${rest.join(' ') || 'nothing'}`)
  await shell.openWindow({
    title: 'Test',
    width: 1200,
    height: 800,
    minWidth: 900,
    minHeight: 600,
    backgroundColor: '#f8f6f1',
    pageFolder,
    pageScript: 'channel.send("loaded")',
    onMessage: say,
    async mayClose() {
      if (!agrees) say('stays open')
      return agrees
    },
    mayDiscardPage: async () => true,
    onClosed() {
      say('closed')
      shell.quit()
    },
  })
} else shell.quit()

createInterface({ input: process.stdin }).on('line', (line) => {
  // Whatever the command, the shell is told to quit afterwards. "relaunch a b" first gives up the
  // lock, so that the process launched at exit can take it, and passes on both folders, then a and
  // b.
  const [command, ...args] = line.split(' ')
  if (command === 'refuse') agrees = false
  if (command === 'relaunch') {
    shell.releaseInstanceLock()
    shell.relaunchAtExit([pageFolder, dataFolder, ...args])
  }
  shell.quit()
})
