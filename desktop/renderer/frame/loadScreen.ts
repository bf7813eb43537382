import { type ComponentType, lazy } from 'react'

/** A screen that is read from its file when it is first shown; the one before stays until it is ready. */
export const loadScreen = <Name extends string, Props>(
  load: () => Promise<Record<Name, ComponentType<Props>>>,
  name: Name,
) => lazy(async () => ({ default: (await load())[name] }))
