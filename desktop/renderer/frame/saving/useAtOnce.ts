import { useState } from 'react'

type Change<Value> = (value: Value) => Value

/**
 * What is stored, with the changes laid over it that are on their way there: each shows at once, and is gone
 * again when it could not be stored.
 */
export function useAtOnce<Value>(stored: Value) {
  const [changes, setChanges] = useState<readonly Change<Value>[]>([])

  async function change(lay: Change<Value>, request: Promise<unknown>): Promise<void> {
    setChanges((now) => [...now, lay])
    try {
      await request
    } finally {
      setChanges((now) => now.filter((each) => each !== lay))
    }
  }

  return [changes.reduce((value, lay) => lay(value), stored), change] as const
}
