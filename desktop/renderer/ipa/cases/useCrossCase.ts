import { useMemo } from 'react'
import { useAnnotations, useIpaThemes } from '../../study/useStored'
import { type StudioDesk, useDesk } from '../StudioDesk'
import { type CrossCaseEvidence, crossCaseEvidence } from './evidence/crossCaseEvidence'

/** The themes of all interviews with what stands behind them; none until they have been read. */
export function useCrossCase(desk: StudioDesk): CrossCaseEvidence | undefined {
  const { project } = desk
  const regrouped = useDesk(desk, (state) => state.regrouped)
  const themes = useIpaThemes(project.id).value
  const annotations = useAnnotations(project.id).value
  return useMemo(() => {
    if (!themes || !annotations) return undefined
    const pets = themes.pets.map((pet) => ({ ...pet, get: regrouped[pet.id] ?? pet.get }))
    return crossCaseEvidence(project, { ...themes, pets }, annotations)
  }, [project, themes, annotations, regrouped])
}
