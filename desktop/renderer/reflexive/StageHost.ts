import type { ReflexiveState } from '../../shared/reflexive/reflexiveState'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import type { ReaderJump } from '../coding/reader/ReaderHost'
import type { OpenJournal } from '../coding/useJournals'
import type { OpenSource } from '../coding/useOpenSource'
import type { StudioRoad } from '../studio/useWorkspace'
import type { RecentPlace } from './recentPlace'
import type { Stage } from './stages'
import type { ThemeDesk } from './themes/ThemeDesk'

/** What the studio hands to each of its stages. */
export interface StageHost {
  project: ProjectDetail
  /** Changes the analysis: `edit` for typing, `act` for a step of its own. Its `controller` holds the draft. */
  road: StudioRoad<ReflexiveState>
  stage: Stage
  go: (stage: Stage) => void
  /** Where the researcher last worked, and back there. */
  recent: RecentPlace | undefined
  goOn: (recent: RecentPlace) => void
  /** What is in hand while themes are built and reviewed; further in, it comes from `useThemeDesk`. */
  desk: ThemeDesk
  /** The theme in hand, archived or not; empty for none. */
  themeId: string
  /** Lets go of the code in hand. */
  selectTheme: (themeId: string) => void
  /** The code in hand, beside the theme; empty for none. */
  codeId: string
  selectCode: (codeId: string) => void
  /** Themes are built on a map, not on cards. */
  isMap: boolean
  showMap: (isMap: boolean) => void
  /** Shows where an extract was said. What else a view needs of passages comes from `usePassageServices`. */
  openSource: OpenSource
  reading: ReadingHost
  /** The end of the studio's bar. `StageTools` puts there what a stage offers. */
  bar: HTMLElement | null
}

/** What only the stages need in which an interview is read. */
interface ReadingHost {
  /** The interview in hand; empty while the study has none. */
  caseId: string
  /** Opens an interview as suits it: one that is new is read first. */
  readInterview: (caseId: string) => void
  /** The notebook's open journal. */
  notebook: OpenJournal
  jump: ReaderJump | undefined
  setJump: (jump: ReaderJump | undefined) => void
  /** The text has the whole window. */
  isAlone: boolean
  setAlone: (isAlone: boolean) => void
  /** The researcher has read on into the text, and the frame folds away. */
  isReadingOn: boolean
  setReadingOn: (isReadingOn: boolean) => void
  /** What the code in hand gathers across the study stands in place of the reader. */
  isCollectionOpen: boolean
  openCollection: (codeId: string) => void
  closeCollection: () => void
}
