import { useMemo } from 'react'
import { themeHues } from '../../../shared/coding/themeHues'
import { participantColour } from '../../audio/participantColour'
import { readableOn } from '../../audio/readableOn'
import { useRoomColours } from '../../frame/appearance/useRoomColours'
import { useAskers } from '../../speakers/useAskers'
import { useCodes, useIpaThemes } from '../../study/useStored'
import type { StudioDesk } from '../StudioDesk'
import { petCaseId } from '../useCase'
import type { OpenInterview } from '../useInterview'
import type { TableLook } from './TableLook'

const NONE: readonly never[] = []

/** A little more than words need: a row that is chosen or lit is tinted. */
const CONTRAST = 5.2

export function useTableLook(
  desk: StudioDesk,
  open: OpenInterview,
  src: string | undefined,
): TableLook {
  const { meta, words, annotations } = open
  const { id } = desk.project
  const codes = useCodes(id).value ?? NONE
  const all = useIpaThemes(id).value?.pets ?? NONE
  const pets = useMemo(
    () => all.filter(({ name }) => petCaseId(name, all, annotations) === meta.id),
    [all, annotations, meta.id],
  )
  const { paper, ink } = useRoomColours()
  const participantInk = readableOn(participantColour(meta), paper, ink, CONTRAST)
  const speakers = useMemo(
    () => [...new Set(words.segments.flatMap(({ speaker }) => speaker || []))],
    [words],
  )
  const { showIpa } = desk
  const askers = useAskers(desk.project, words.segments)
  return useMemo(
    () => ({
      showIpa,
      askers,
      participantInk,
      pets,
      hues: themeHues(pets),
      codes,
      speakers,
      src,
    }),
    [showIpa, askers, participantInk, pets, codes, speakers, src],
  )
}
