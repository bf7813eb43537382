/*
 * Moves up to 40 statements of one interview from theme to theme and compares the time with
 * writing all extracts to a file. The two tasks alternate, and each move starts from where the
 * last one left the statements, so the map of current themes is carried from run to run.
 */
import { writeFileSync } from 'node:fs'
import { listAnnotations } from '../../desktop/main/analysis/coding/annotations'
import { listIpa } from '../../desktop/main/analysis/ipa/ipaThemes'
import { moveCaseStatements } from '../../desktop/main/analysis/ipa/moveCaseStatements'
import { annotationsPath } from '../../desktop/main/store/analysisFolder'
import { isStatement } from '../../desktop/shared/ipa/caseStatements'
import { largeStudy } from './largeStudy'
import { report, timesAsLong } from './report'

/** Statements that are ticked together, as many as one can look over. */
const MOVED = 40

export default async function measureThemes(): Promise<void> {
  const { projectId } = largeStudy()
  const extracts = listAnnotations(projectId)
  const { transcript_id = '' } = extracts.find(isStatement) ?? {}
  const statements = extracts.filter(
    (one) => one.transcript_id === transcript_id && isStatement(one),
  )
  const moved = statements.slice(0, MOVED).map(({ id }) => id)
  const pets = listIpa(projectId).pets.filter((pet) => pet.transcript_id === transcript_id)
  const copy = `${annotationsPath(projectId)}.copy`
  const themeOf = (id: string) => listed.get(id) ?? ''
  let listed = new Map(statements.map(({ id, pet }) => [id, pet]))
  report(
    `Moving ${moved.length} statements together, against writing ${extracts.length} extracts`,
    await timesAsLong(
      (run) => {
        // Each run picks the next theme and wraps round: with three themes, runs 0 to 3 go to the
        // first, second, third and first again.
        const to = pets[run % pets.length]?.name ?? ''
        const moves = moved.map((key) => ({ key, from: themeOf(key), to }))
        moveCaseStatements(projectId, transcript_id, moves)
        // Without this the next run would name a theme that the statements have already left.
        listed = new Map(moved.map((key) => [key, to]))
      },
      () => writeFileSync(copy, JSON.stringify(extracts, null, 2), { flush: true }),
    ),
    'under 3 ×',
  )
}
