/*
 * Answers the page's requests about stored data by handing each to a function of this folder,
 * which gets nothing, the window, the desktop or the whole context, as it needs.
 */
import type { data } from '../../bridge/catalogue/data'
import { type Handlers, OK } from '../requests/handlers'
import { revealDataFolder } from './dataFolderFiles'
import { deleteAllLocalData } from './deleteAllLocalData'
import { summariseStorage } from './summariseStorage'
import { clearTemporaryData } from './temporaryData'

export const dataRequests: Handlers<typeof data> = {
  storage: () => summariseStorage(),
  revealDataFolder({ desktop }) {
    revealDataFolder(desktop)
    return OK
  },
  clearTemporary: ({ window }) => clearTemporaryData(window),
  deleteAll: (request) => deleteAllLocalData(request),
}
