import { useMemo } from 'react'
import type { FrameworkCategory } from '../../../shared/framework/frameworkState'
import type { DrawPassage } from '../../coding/usePassages'
import { LazyFold } from '../../frame/controls/LazyFold'
import { Paged } from '../../studio/Paged'
import { useAnnotations, useCodes } from '../../study/useStored'

interface ExamplePassagesProps {
  projectId: string
  category: FrameworkCategory
  passage: DrawPassage
}

/** What was coded with the category's codes, and with which of them. */
export function ExamplePassages({ projectId, category, passage }: ExamplePassagesProps) {
  const { codeIds } = category
  const annotations = useAnnotations(projectId).value
  const codes = useCodes(projectId).value
  const own = useMemo(() => codes?.filter(({ id }) => codeIds.includes(id)) ?? [], [codes, codeIds])
  const found = useMemo(
    () => annotations?.filter(({ code_ids }) => code_ids.some((id) => codeIds.includes(id))) ?? [],
    [annotations, codeIds],
  )
  return (
    <LazyFold title={`Example passages (${found.length})`}>
      {() => (
        <Paged
          label="Example passages"
          items={found}
          idOf={({ id }) => id}
          draw={({ id, code_ids }) => {
            const via = own.filter((code) => code_ids.includes(code.id)).map(({ name }) => name)
            return passage(id, undefined, `Via ${via.join(', ')}`)
          }}
        />
      )}
    </LazyFold>
  )
}
