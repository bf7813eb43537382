import type { ArgumentKind } from '../../bridge/operation'
import { isPlainName } from '../store/dataFolder'

type Check = [accepts: (value: unknown) => boolean, refusal: string]

const isText = (value: unknown): boolean => typeof value === 'string'

const isRecord = (value: unknown): boolean =>
  typeof value === 'object' &&
  value !== null &&
  !Array.isArray(value) &&
  !(value instanceof Uint8Array)

const orNone =
  (accepts: (value: unknown) => boolean) =>
  (value: unknown): boolean =>
    (value ?? null) === null || accepts(value)

const unreadable = (what: string): string => `The ${what} could not be read. Nothing was changed.`

const checks: Record<ArgumentKind, Check> = {
  project: [isPlainName, 'Project not found.'],
  interview: [isPlainName, 'Transcript not found.'],
  recording: [isPlainName, 'Audio file not found.'],
  text: [isText, unreadable('text')],
  number: [(value) => typeof value === 'number', unreadable('number')],
  flag: [(value) => typeof value === 'boolean', unreadable('choice')],
  record: [isRecord, unreadable('details')],
  list: [Array.isArray, unreadable('list')],
  bytes: [(value) => value instanceof Uint8Array, unreadable('file')],
  optionalText: [orNone(isText), unreadable('text')],
  optionalRecord: [orNone(isRecord), unreadable('details')],
  any: [() => true, ''],
}

/** The arguments that the operation knows; throws the sentence for the first that is not of its kind. */
export const checkArguments = (kinds: readonly ArgumentKind[], args: readonly unknown[]) =>
  kinds.map((kind, index) => {
    const [accepts, refusal] = checks[kind]
    if (!accepts(args[index])) throw new Error(refusal)
    return args[index]
  })
