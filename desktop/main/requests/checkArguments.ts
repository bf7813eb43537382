import type { ArgumentKind } from '../../bridge/operation'
import { isPlainName } from '../store/dataFolder'
import { isRecord } from '../store/jsonFiles'
import { isProject } from '../store/projects'

type Check = [accepts: (value: unknown) => boolean, refusal: string]

const isText = (value: unknown): boolean => typeof value === 'string'

const isPlainRecord = (value: unknown): boolean => isRecord(value) && !(value instanceof Uint8Array)

const orNone =
  (accepts: (value: unknown) => boolean) =>
  (value: unknown): boolean =>
    (value ?? null) === null || accepts(value)

const unreadable = (what: string): string => `The ${what} could not be read. Nothing was changed.`

const checks: Record<ArgumentKind, Check> = {
  project: [(value) => isPlainName(value) && isProject(value), 'Project not found.'],
  interview: [isPlainName, 'Transcript not found.'],
  recording: [isPlainName, 'Audio file not found.'],
  text: [isText, unreadable('text')],
  record: [isPlainRecord, unreadable('details')],
  bytes: [(value) => value instanceof Uint8Array, unreadable('file')],
  optionalText: [orNone(isText), unreadable('text')],
  optionalRecord: [orNone(isPlainRecord), unreadable('details')],
  any: [() => true, ''],
}

/** The arguments that the operation knows; throws the sentence for the first that is not of its kind. */
export const checkArguments = (kinds: readonly ArgumentKind[], args: readonly unknown[]) =>
  kinds.map((kind, index) => {
    const [accepts, refusal] = checks[kind]
    if (!accepts(args[index])) throw new Error(refusal)
    return args[index]
  })
