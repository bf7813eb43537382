import { createContext, useContext, useMemo } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { codeTones } from '../../../shared/coding/codeTones'
import { assignThemeHues } from '../../../shared/coding/themeHues'
import { byId } from '../../../shared/plain/byId'
import type { ReflexiveState } from '../../../shared/reflexive/reflexiveState'
import { isStandInName } from '../../../shared/speakers/isStandInName'
import { whoSays } from '../../../shared/speakers/whoSays'
import { whoseInterview } from '../../../shared/speakers/whoseInterview'
import type { NamedInterview, ProjectDetail } from '../../../shared/study/projectRecords'
import type { OpenSource } from '../../coding/useOpenSource'
import { useRoomColours } from '../../frame/appearance/useRoomColours'
import { useKeptEqual } from '../../frame/useKeptEqual'
import { useOutline } from '../../studio/useWorkspace'
import type { WorkspaceController } from '../../studio/WorkspaceController'
import { useCodes, usePassageClocks } from '../../study/useStored'
import type { PassageAudio } from './usePassageAudio'

/** Whose interview it is. */
export interface Person {
  name: string
  /** Whose picture it has. None once it is gone. */
  interview?: NamedInterview
}

/** What every view needs to show passages, codes and themes alike. */
export interface PassageServices {
  personOf: (interviewId: string) => Person
  /** The picture of an interview is its participant's: nobody else who is named in it has it. */
  speakerOf: (extract: Annotation) => Person
  /** When a passage is heard; empty where that isn't known. */
  clockOf: (extract: Annotation) => string
  /** For the dot beside a code's name. */
  colourOf: (codeId: string) => string
  /** One of eight slots, for `ThemeDot`. */
  hueOf: (themeId: string) => number
  openSource: OpenSource
}

export const PassageServicesContext = createContext<PassageServices | undefined>(undefined)
export const PassageAudioContext = createContext<PassageAudio | undefined>(undefined)

function given<Value>(value: Value | undefined): Value {
  if (value === undefined) throw new Error('Passages are only shown inside the studio.')
  return value
}

export const usePassageServices = (): PassageServices => given(useContext(PassageServicesContext))
export const useAudition = (): PassageAudio => given(useContext(PassageAudioContext))

/** Who said a passage and when, in words alone. */
export const referenceOf = ({ speakerOf, clockOf }: PassageServices, extract: Annotation): string =>
  [speakerOf(extract).name, clockOf(extract)].filter(Boolean).join(' · ')

interface Sources {
  project: ProjectDetail
  controller: WorkspaceController<ReflexiveState>
  openSource: OpenSource
  /** Only then are passages shown with their times. */
  showsClocks: boolean
}

const currentThemeIds = ({ themes }: ReflexiveState) =>
  themes.flatMap(({ id, archived }) => (archived ? [] : [id]))

export function useServices(sources: Sources): PassageServices {
  const { project, controller, openSource, showsClocks } = sources
  const { transcripts } = project
  const { value: codes } = useCodes(project.id)
  const clocks = usePassageClocks(showsClocks ? project.id : undefined).value
  const themeIds = useOutline(controller, currentThemeIds)
  const { raised, ink } = useRoomColours()

  const found = useMemo(() => byId(transcripts), [transcripts])
  const interviews = useKeptEqual(found)
  const tones = useMemo(() => {
    const colours = { colours: 'code', surface: raised, ink } as const
    const { ofCode } = codeTones({ codes: codes ?? [], themes: [], ...colours })
    return new Map(codes?.map(({ id }) => [id, ofCode(id)]))
  }, [codes, raised, ink])
  const hues = useMemo(() => assignThemeHues(themeIds), [themeIds])

  return useMemo(
    () => ({
      personOf(interviewId) {
        const interview = interviews.get(interviewId)
        return { name: whoseInterview(interview), interview }
      },
      speakerOf(extract) {
        const interview = interviews.get(extract.transcript_id)
        const name = whoSays(extract, interview)
        const isOther = !isStandInName(extract.speaker) && name !== interview?.participant
        return { name, interview: isOther ? undefined : interview }
      },
      clockOf: ({ id, transcript_id, timestamp }) =>
        interviews.get(transcript_id)?.audio_file_id
          ? // Until all are looked up anew, what was known when the passage was saved.
            (clocks?.[id] ?? timestamp)
          : '',
      colourOf: (codeId) => tones.get(codeId) ?? ink,
      hueOf: (themeId) => hues.get(themeId) ?? 0,
      openSource,
    }),
    [interviews, clocks, tones, ink, hues, openSource],
  )
}
