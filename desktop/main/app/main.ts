import { join } from 'node:path'
import { describeRecognition } from '../jobs/transcriptionModel'
import { mainWindow } from '../requests/mainWindow'
import { createChromiumShell } from '../shell/createChromiumShell'
import { startApplication } from './startApplication'

// The built program lies two folders deep in the application's own.
const applicationFolder = join(import.meta.dirname, '../..')
const resourcesFolder = process.env.KELPWICK_RESOURCES

// What people confided is for the researcher alone, in exports and backups too, wherever they are saved.
process.umask(0o077)

// Whoever reads the log may go first, as a terminal does that is closed. The next line would end the application.
process.stderr.on('error', () => {})

const shell = createChromiumShell({ applicationFolder, resourcesFolder })
await startApplication(shell)
if (!shell.packaged && mainWindow()) console.error(describeRecognition())
