import type { ArgumentKind, FieldKinds, NamedKind } from '../../bridge/operation'
import { NO_PROJECT } from '../../shared/study/projectRecords'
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

const checks: Record<NamedKind, Check> = {
  project: [(value) => isPlainName(value) && isProject(value), NO_PROJECT],
  interview: [isPlainName, 'Transcript not found.'],
  recording: [isPlainName, 'Audio file not found.'],
  text: [isText, unreadable('text')],
  flag: [(value) => typeof value === 'boolean', unreadable('details')],
  number: [Number.isFinite, unreadable('details')],
  optionalNumber: [(value) => value === null || Number.isFinite(value), unreadable('details')],
  record: [isPlainRecord, unreadable('details')],
  bytes: [(value) => value instanceof Uint8Array, unreadable('file')],
  optionalText: [orNone(isText), unreadable('text')],
  optionalRecord: [orNone(isPlainRecord), unreadable('details')],
  any: [() => true, ''],
}

/** What is stored keeps its types: a screen that finds a number for a name could not be drawn any more. */
function fits(kind: ArgumentKind, value: unknown): boolean {
  if (typeof kind === 'string') return checks[kind][0](value)
  if (isList(kind)) return Array.isArray(value) && value.every((item) => fits(kind[0], item))
  return (
    isPlainRecord(value) &&
    Object.entries(kind).every(([name, field]) => {
      const given = (value as Record<string, unknown>)[name]
      return given === undefined || fits(field, given)
    })
  )
}

const isList = (kind: FieldKinds | readonly [ArgumentKind]): kind is readonly [ArgumentKind] =>
  Array.isArray(kind)

/** The arguments that the operation knows; throws the sentence for the first that is not of its kind. */
export const checkArguments = (kinds: readonly ArgumentKind[], args: readonly unknown[]) =>
  kinds.map((kind, index) => {
    const [, refusal] = checks[typeof kind === 'string' ? kind : 'record']
    if (!fits(kind, args[index])) throw new Error(refusal)
    return args[index]
  })
