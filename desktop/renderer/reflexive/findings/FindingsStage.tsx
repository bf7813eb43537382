import { NotBuilt } from '../../frame/NotBuilt'
import type { StageHost } from '../StageHost'

export const FindingsStage = (_host: StageHost) => <NotBuilt title="Write & export" />
