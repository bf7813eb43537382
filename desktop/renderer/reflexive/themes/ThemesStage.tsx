import { NotBuilt } from '../../frame/NotBuilt'
import type { StageHost } from '../StageHost'

export const ThemesStage = (_host: StageHost) => <NotBuilt title="Build themes" />
