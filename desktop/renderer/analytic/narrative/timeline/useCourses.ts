import { startTransition, useEffect, useRef, useState } from 'react'
import { loadAnalysisTranscript } from '../../../transcript/loadAnalysisTranscript'
import { courseOf, type InterviewCourse } from './interviewOrder'

/**
 * How the interviews run, each read once and one after another for as long as `isWanted`. One that can't be read is
 * left out, and tried again when others are asked for.
 */
export function useCourses(
  projectId: string,
  transcriptIds: readonly string[],
  isWanted: boolean,
): Readonly<Record<string, InterviewCourse>> {
  const [courses, setCourses] = useState<Record<string, InterviewCourse>>({})
  const asked = useRef(new Set<string>())
  const reading = useRef(Promise.resolve())
  useEffect(() => {
    if (!isWanted) return
    let isHere = true
    const read = async (id: string) => {
      if (!isHere || asked.current.has(id)) return
      asked.current.add(id)
      try {
        const { segments } = await loadAnalysisTranscript(projectId, id)
        // Whatever somebody does meanwhile comes first.
        startTransition(() => setCourses((now) => ({ ...now, [id]: courseOf(segments) })))
      } catch {
        asked.current.delete(id)
      }
    }
    for (const id of transcriptIds) reading.current = reading.current.then(() => read(id))
    return () => {
      isHere = false
    }
  }, [projectId, transcriptIds, isWanted])
  return courses
}
