/** What each kind of argument has to be before a handler sees it. */
interface ArgumentKinds {
  /** Ids that name a folder or a file: one plain name, never a path. */
  project: string
  interview: string
  recording: string
  text: string
  flag: boolean
  number: number
  optionalNumber: number | null
  record: object
  bytes: Uint8Array
  /** Null and an absent value mean none. */
  optionalText: string | null | undefined
  optionalRecord: object | null | undefined
  /** Left to the handler, which says what a missing or odd value means. */
  any: unknown
}

export type NamedKind = keyof ArgumentKinds

/** A record can also be described by its fields, any of which may be left out, and a list by what is in it. */
export type ArgumentKind = NamedKind | readonly [ArgumentKind] | FieldKinds
export interface FieldKinds {
  readonly [field: string]: ArgumentKind
}

/** Wrapped in lists, so that "text or null" counts as a whole and not as text. */
type KindFor<Value> =
  | { [Kind in NamedKind]: [Value] extends [ArgumentKinds[Kind]] ? Kind : never }[NamedKind]
  | ([Value] extends [readonly (infer Item)[]] ? readonly [KindFor<Item>] : KindsOf<Value>)

/** A new field needs its kind, or this doesn't compile. */
export type KindsOf<Value> = [Value] extends [object]
  ? { readonly [Name in keyof Value]-?: KindFor<Exclude<Value[Name], undefined>> }
  : never

/** One request of the page: its name is its place in the catalogue. */
export interface Operation<Args extends unknown[] = never, Reply = unknown> {
  readonly kinds: readonly ArgumentKind[]
  readonly call?: (...args: Args) => Reply
}

/** News from the main process that the page can listen for. */
export interface Push<Payload = unknown> {
  readonly push: string
  readonly listen?: (payload: Payload) => void
}

export function operation<Args extends unknown[], Reply>(
  ...kinds: { [Index in keyof Args]-?: KindFor<Args[Index]> }
): Operation<Args, Reply> {
  return { kinds: kinds as readonly ArgumentKind[] }
}

export function push<Payload>(name: string): Push<Payload> {
  return { push: name }
}

export const isOperation = (entry: object): entry is Operation => 'kinds' in entry
export const isPush = (entry: object): entry is Push => 'push' in entry

/** The page's side of a group: methods that answer later, and subscriptions. */
export type Methods<Group> = {
  readonly [Name in keyof Group]: Group[Name] extends Operation<infer Args, infer Reply>
    ? (...args: Args) => Promise<Reply>
    : Group[Name] extends Push<infer Payload>
      ? (callback: (payload: Payload) => void) => () => void
      : Methods<Group[Name]>
}
