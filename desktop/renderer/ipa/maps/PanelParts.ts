import type { CaseStatement } from '../../../shared/ipa/caseStatements'
import type { StatementMoves } from '../themes/linking/useStatementMoves'
import type { MapCase, MapContent } from './MapContent'
import type { ThemeMap } from './ThemeMap'
import type { Voices } from './useVoices'

/** What every part of the panel beside a map is drawn from. */
export interface PanelParts {
  map: ThemeMap
  moves: StatementMoves
  content: MapContent
  voices: Voices
  /** Shows the words behind a statement among those around them. */
  showSource: (of: MapCase, statement: CaseStatement, isPlayed?: boolean) => void
}
