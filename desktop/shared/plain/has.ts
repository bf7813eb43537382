/** Whether a value from outside is one of the names. */
export const has = <Name extends string>(names: readonly Name[], value: unknown): value is Name =>
  (names as readonly unknown[]).includes(value)
