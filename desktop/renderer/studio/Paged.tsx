import { Fragment, type ReactNode, useState } from 'react'
import { CHOICES } from './ChoiceList'
import { boundPage, Paging } from './Paging'

interface PagedProps<Item> {
  items: readonly Item[]
  /** What is listed, for the pages. */
  label: string
  idOf: (item: Item) => string
  draw: (item: Item) => ReactNode
}

/** A page of a long list, and the way to the others. With another `key` it begins anew. */
export function Paged<Item>({ items, label, idOf, draw }: PagedProps<Item>) {
  const [wanted, setPage] = useState(0)
  const page = boundPage(wanted, items.length, CHOICES)
  return (
    <>
      {items.slice(page * CHOICES, (page + 1) * CHOICES).map((item) => (
        <Fragment key={idOf(item)}>{draw(item)}</Fragment>
      ))}
      <Paging page={page} total={items.length} set={setPage} size={CHOICES} label={label} />
    </>
  )
}
