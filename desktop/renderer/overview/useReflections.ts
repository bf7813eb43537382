import { useMemo } from 'react'
import { byText } from '../../shared/plain/byText'
import type { DiaryEntry } from '../../shared/records/diary'
import { diaryNoun } from '../../shared/records/diaryWording'
import { useDiary } from '../study/useStored'

/** The diary without what belongs to supervision, the entry written last first. None until it has been read. */
export function useReflections(projectId: string): readonly DiaryEntry[] | undefined {
  const { value: diary } = useDiary(projectId)
  return useMemo(
    () =>
      diary
        ?.filter((entry) => diaryNoun(entry) === 'reflection')
        .sort(byText(({ updated_at }) => updated_at))
        .reverse(),
    [diary],
  )
}
