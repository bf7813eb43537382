import { useEffect, useSyncExternalStore } from 'react'
import { Drafts } from '../../frame/saving/Drafts'
import { recordIn } from '../../study/recordIn'
import { stored } from '../../study/stored'
import { useCodes, useThemes } from '../../study/useStored'

/** The fields that were changed, with their latest text. */
export type CardDraft = Readonly<Record<string, string>>

/** What was written on cards and not saved yet, by the project's id, a colon, and the id of the code or theme. */
export const cardDrafts = new Drafts<CardDraft>('cards')

const UNTOUCHED: CardDraft = {}

/** A card keeps its draft, whatever else is opened, until that is saved or cancelled. */
export function useCardDraft(projectId: string, id: string) {
  const key = `${projectId}:${id}`
  const draft = useSyncExternalStore(cardDrafts.subscribe, () => cardDrafts.get(key))
  return {
    draft: draft ?? UNTOUCHED,
    isTouched: draft !== undefined,
    change: (field: string, text: string) => cardDrafts.set(key, { ...draft, [field]: text }),
    cancel: () => cardDrafts.remove(key),
    /** Answers whether nothing was typed since `saved` was sent. */
    settle(saved: CardDraft): boolean {
      const latest = cardDrafts.get(key)
      if (latest && latest !== saved) return false
      cardDrafts.remove(key)
      return true
    },
  }
}

/**
 * For a screen of cards. While it is open, an undo or redo brings a record back with what was being written on it. Once
 * it is left, nobody can get at that any more, and it would hold the window.
 */
export function useForgetsGoneCards(projectId: string): void {
  // Both kinds of cards keep their drafts in one place.
  useCodes(projectId)
  useThemes(projectId)
  useEffect(
    () => () => {
      const lists = [stored.codes, stored.themes].map((copies) => copies.get([projectId]).value)
      const start = `${projectId}:`
      for (const key of cardDrafts.keys(start)) {
        const id = key.slice(start.length)
        if (lists.every((list) => list && !recordIn<{ id: string }>(list, id)))
          cardDrafts.remove(key)
      }
    },
    [projectId],
  )
}
