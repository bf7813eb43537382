import { useState } from 'react'
import { keepEqual } from '../../shared/plain/keepEqual'

/** What is worked out anew, with every part that is still the same taken from before: parts drawn from it stay. */
export function useKeptEqual<Value>(value: Value): Value {
  const [kept, keep] = useState(value)
  const now = keepEqual(kept, value)
  if (now !== kept) keep(now)
  return now
}
