import { isStandInName } from '../speakers/isStandInName'
import { wordsOf } from './wordsOf'

/** What people are called without a name. */
export const CALLED = wordsOf(`
  a aunt auntie boss brother cousin dad daughter doctor dr father frau friend gran grandma grandpa granny headteacher
  her herr his husband jr lady lord madame manager miss monsieur mother mr mrs ms mum mom mx nan neighbour nurse of our
  partner prof professor rev señor señora sir sister son sr teacher the their to uncle wife your
`)

/** By what else turns are labelled in groups and couples. Some are surnames too. */
const ROLES = wordsOf(`
  all and audience baby both boy carer chair child client colleague counsellor couple crosstalk customer employee
  everyone family female girl gp grandfather grandmother group inaudible interpreter interviewer laughter male man
  member midwife observer other parent participant patient pupil researcher resp several social speaker staff student
  support therapist trainer translator tutor unclear unidentified unknown voice volunteer witness woman worker
  befragte befragter interviewerin lehrerin mutter teilnehmer teilnehmerin vater zeuge zeugin
  entrevistada entrevistado entrevistador entrevistadora hombre madre maestra mujer padre participante
  enquêté enquêtée enquêteur enquêtrice femme homme interviewé interviewée intervieweur intervieweuse mère père
  受访者 访谈者
`)

/** "Participant", "Speaker 2", "Mother", and what only tells people apart: "Participant B", "P3". */
export function namesNobody(label: string): boolean {
  const who = label.replace(/\s+(?:\d+|\p{L})$/u, '')
  const words = who.toLowerCase().match(/[\p{L}\p{M}]+/gu) ?? []
  return (
    isStandInName(who) ||
    // "R" for respondent, "M" for male, and in German "B". Somebody can be called "Q".
    /^(?:[befmpr]|[a-z]\d+)\.?$/i.test(label) ||
    // As in German transcripts, and "PT1" for patient. Somebody can be called "Ip", and "AW1" can be Anna Walker.
    /^(?:IP|PT)\d*$/.test(who) ||
    // Some are called so.
    (who !== 'Nan' &&
      words.length > 0 &&
      words.every((word) => CALLED.has(word) || ROLES.has(word)))
  )
}
