import type { data } from '../../bridge/catalogue/data'
import { revealDataFolder } from '../app/dataFolderFiles'
import { type Handlers, OK } from '../app/handlers'
import { notBuilt } from '../app/notBuilt'

export const dataRequests: Handlers<typeof data> = {
  storage: notBuilt,
  revealDataFolder({ desktop }) {
    revealDataFolder(desktop)
    return OK
  },
  clearTemporary: notBuilt,
  deleteAll: notBuilt,
}
