import { NotBuilt } from '../../frame/NotBuilt'
import type { StageHost } from '../StageHost'

export const ReadingStage = (_host: StageHost) => <NotBuilt title="Read & code" />
