import { hashText } from '../plain/hashText'

/** Which of the six colours of participants an interview has, everywhere: 0 to 5. */
export const participantColourIndex = (interviewId: string): number => hashText(interviewId) % 6
