/*
 * Tests the marking of answers and the choice of language on the real questions, without rendering
 * a screen.
 */
import { expect, test } from 'vitest';
import { examQuestions } from './examQuestions';
import { LeverageCoinExamModel } from './LeverageCoinExamModel';

const { getExam, checkAnswer } = LeverageCoinExamModel;

test('counts unanswered questions as wrong', () => {
  const exam = getExam('zh-TW');
  const right = exam.map(({ qIndex, trueAnswerIndex }) => [qIndex, trueAnswerIndex] as const);
  expect(checkAnswer(new Map(right), exam)).toEqual([true, []]);
  // Covers both kinds of mistake: question 1 gets answer 2 instead of 0, and question 3 loses its
  // answer.
  const answers = new Map(right).set(1, 2);
  answers.delete(3);
  expect(checkAnswer(answers, exam)).toEqual([false, [1, 3]]);
});

test('shows English questions in languages without a translation', () => {
  // There is no `ja` entry, so this takes the fallback.
  expect(getExam('ja')).toEqual(getExam('en'));
  for (const locale of Object.keys(examQuestions)) {
    expect(getExam(locale).map(({ answers }) => answers.length)).toEqual([3, 3, 3, 3]);
  }
});
