import type { Kelpwick } from '../../bridge/catalogue/catalogue'

/** Groups that change no study. */
type Outside =
  'app' | 'data' | 'export' | 'focus' | 'job' | 'model' | 'paper' | 'quoteBank' | 'settings'

/** Operations that only read, or write files that no screen shows. */
type Reading =
  | 'backup'
  | 'checkRemoval'
  | 'countsByTranscript'
  | 'ensure'
  | `export${string}`
  | 'get'
  | 'index'
  | 'list'
  | 'load'
  | 'next'
  | 'preview'
  | 'read'
  | 'status'
  | 'waveform'
  // News, which `stored` listens to.
  | 'onChecked'

type Effects<Group> = {
  readonly [Name in Exclude<keyof Group, Reading>]: Group[Name] extends (
    ...args: infer Args
  ) => Promise<infer Reply>
    ? (reply: Reply, ...args: Args) => void
    : Effects<Group[Name]>
}

/** What follows from each change of a study that the catalogue knows. One without an answer doesn't compile. */
export type Changes = Effects<Omit<Kelpwick, Outside>>
