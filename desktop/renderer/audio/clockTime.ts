import { formatTimestamp } from '../../shared/plain/formatTimestamp'

/** 4:07, and from one hour on 1:04:07. */
export const clockTime = (seconds: number): string => formatTimestamp(seconds).replace(/^0/, '')
