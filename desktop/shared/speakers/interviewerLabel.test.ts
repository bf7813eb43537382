/*
 * Checks which speaker labels are taken for the person who asks, by the label alone, by a given
 * name, or against the participant's name.
 */
import { expect, test } from 'vitest'
import { isInterviewerLabel, isInterviewerTurn } from './interviewerLabel'

test.each(['Interviewer', 'INT.', 'Q1:', 'Researcher 2 :', ' i '])('%j asks', (label) => {
  expect(isInterviewerLabel(label)).toBe(true)
})

// After the word only digits and a colon may follow, so "Researcher A" does not match.
test.each(['Interviewee', 'Researcher A', 'I.V.', 'Speaker 1', ' '])('%j answers', (label) => {
  expect(isInterviewerLabel(label)).toBe(false)
})

test('the interviewer is known by name in any case', () => {
  expect(isInterviewerLabel('dr jones ', 'Dr Jones')).toBe(true)
})

test('a participant called Q answers, whoever else Q may stand for', () => {
  expect(isInterviewerTurn('q', ' Q ')).toBe(false)
  expect(isInterviewerTurn('Q', 'Maria')).toBe(true)
  expect(isInterviewerTurn(' ')).toBe(false)
})
