import { NotBuilt } from '../../frame/NotBuilt'
import type { StageHost } from '../StageHost'

export const ReviewStage = (_host: StageHost) => <NotBuilt title="Review themes" />
