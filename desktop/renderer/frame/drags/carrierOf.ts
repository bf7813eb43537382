/** A copy of what is dragged, which outlives the event that started the drag. */
export function carrierOf(dragged: DataTransfer): DataTransfer {
  const carrier = new DataTransfer()
  for (const type of dragged.types) carrier.setData(type, dragged.getData(type))
  // One that was made by a script ignores what is written to these two.
  const plain = (value: string) => ({ value, writable: true, configurable: true })
  Object.defineProperty(carrier, 'effectAllowed', plain(dragged.effectAllowed))
  Object.defineProperty(carrier, 'dropEffect', plain('none'))
  return carrier
}
