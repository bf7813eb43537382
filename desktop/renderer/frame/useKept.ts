import { type Dispatch, type SetStateAction, useEffect, useState } from 'react'
import { read, safeWrite } from './pageStorage'

/** A choice that still stands when its screen is opened again. `parse` gives the default for an empty text. */
export function useKept<Value>(
  key: string,
  parse: (kept: string) => Value,
  print: (value: Value) => string = String,
): [value: Value, choose: Dispatch<SetStateAction<Value>>] {
  const [value, choose] = useState(() => parse(read(key)))
  const text = print(value)
  useEffect(() => safeWrite(key, text), [key, text])
  return [value, choose]
}

export const useKeptSwitch = (key: string, startsOn: boolean) =>
  useKept(
    key,
    (kept) => (startsOn ? kept !== '0' : kept === '1'),
    (isOn) => (isOn ? '1' : '0'),
  )
