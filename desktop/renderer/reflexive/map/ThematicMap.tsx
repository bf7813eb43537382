import { NotBuilt } from '../../frame/NotBuilt'
import type { StageHost } from '../StageHost'

export const ThematicMap = (_host: StageHost) => <NotBuilt title="Thematic map" />
