/*
 * Gives back a function that draws one passage for a cell, together with a link button and a line
 * saying why the passage is listed. Clicking the button goes through the write of cellChanges,
 * which changes the cell's evidenceIds in the draft; the new ids come back in as props and alter
 * both the button and the reason.
 */
import type { ReactNode } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import {
  type FrameworkCaseRow,
  frameworkCaseIncludes,
} from '../../../shared/framework/frameworkCases'
import type { FrameworkCategory } from '../../../shared/framework/frameworkState'
import { toggled } from '../../../shared/plain/toggled'
import type { DrawPassage } from '../../coding/usePassages'
import buttons from '../../frame/controls/buttons.module.css'
import { useCodes } from '../../study/useStored'
import type { FrameworkHost } from '../FrameworkHost'
import { cellChanges } from './cellChanges'

export interface CellPassages {
  host: FrameworkHost
  row: FrameworkCaseRow
  category: FrameworkCategory
  /** Linked to the summary. */
  evidenceIds: readonly string[]
  passage: DrawPassage
}

/** Draws passages with the way to link them to the summary of a cell, and with why they are there. */
export function useLinkable(cell: CellPassages): (extract: Annotation) => ReactNode {
  const { host, row, category, evidenceIds, passage } = cell
  const reasonOf = useReasons(cell)
  const { write } = cellChanges(host)

  // Toggles the ids that the cell holds when the change is applied, not those of this render,
  // which could be out of date by then.
  const link = (annotationId: string) =>
    write(
      { caseId: row.id, categoryId: category.id },
      ({ evidenceIds }) => ({ evidenceIds: toggled(evidenceIds, annotationId) }),
      'Link chart evidence',
    )

  return (extract) => {
    const { id, quote } = extract
    const isLinked = evidenceIds.includes(id)
    // In earlier charting there can be what belongs to another case by now.
    const canLink = isLinked || frameworkCaseIncludes(row, extract)
    // An already linked passage keeps its button even when it belongs to another case now, as it
    // could not be unlinked here otherwise. Once unlinked, it offers no way back.
    return passage(
      id,
      canLink && (
        <button
          type="button"
          aria-pressed={isLinked}
          aria-label={`${isLinked ? 'Unlink' : 'Link'} quotation: ${quote.slice(0, 45)}`}
          className={buttons.button}
          onClick={() => link(id)}
        >
          {isLinked ? 'Linked ✓' : 'Link to summary'}
        </button>
      ),
      reasonOf(extract),
    )
  }
}

/**
 * A link outranks any code as the reason. Otherwise the category's codes found on the passage are
 * named in the order of the code list: with Tide and Wait both on it, "Retrieved via Tide, Wait".
 */
function useReasons({ host, category, evidenceIds }: CellPassages) {
  const codes = useCodes(host.project.id).value ?? []
  const own = codes.filter(({ id }) => category.codeIds.includes(id))
  return ({ id, code_ids }: Annotation): string => {
    if (evidenceIds.includes(id)) return 'Linked to this summary'
    const via = own.filter((code) => code_ids.includes(code.id)).map(({ name }) => name)
    return via.length > 0 ? `Retrieved via ${via.join(', ')}` : 'Coded elsewhere in this case'
  }
}
