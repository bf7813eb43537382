/** The longest name of whom a meeting is with, and the longest agreed line. */
export const SUPERVISION_WITH_MAX = 120
export const SUPERVISION_AGREED_MAX = 400

export interface SupervisionMeeting {
  id: string
  /** A calendar day, YYYY-MM-DD. */
  date: string
  /** HH:MM, or empty. */
  time: string
  with: string
  /** Ids of the diary entries ticked as talked through. */
  discussed: string[]
  agreed: AgreedLine[]
  created_at: string
  updated_at: string
}

export interface AgreedLine {
  id: string
  text: string
  done: boolean
  created_at: string
}

export interface SupervisionFile {
  version: 1
  /** By day, time and creation. */
  meetings: SupervisionMeeting[]
}

export interface NewMeeting {
  date: string
  time?: string
  /** Left out, it is taken from the latest meeting. */
  with?: string
}

export interface MeetingPatch extends Partial<NewMeeting> {
  discussed?: string[]
}

/** The first meeting that is today or later. */
export const nextAhead = (
  meetings: readonly SupervisionMeeting[],
  today: string,
): SupervisionMeeting | undefined => meetings.find(({ date }) => date >= today)

/** Each line as it is written down outside its meeting. */
export const agreedInWords = (agreed: readonly Pick<AgreedLine, 'text' | 'done'>[]): string =>
  agreed.map(({ text, done }) => `${done ? '✓' : '–'} ${text}`).join('\n')
