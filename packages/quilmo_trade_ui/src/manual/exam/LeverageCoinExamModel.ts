/*
 * Builds the test for a locale by joining the texts with the answer key by position, and marks
 * answers against it. Marking compares indexes and never texts, so the result does not depend on
 * the language.
 */
import { useLocale } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { examQuestions, RIGHT_ANSWERS } from './examQuestions';

export interface LeverageCoinExamItem {
  qIndex: number;
  qString: string;
  answers: readonly { aIndex: number; aString: string }[];
  trueAnswerIndex: number;
}

export type LeverageCoinExamTable = readonly LeverageCoinExamItem[];

/** The chosen answer's index by question index. Unanswered questions have no entry. */
export type ExamAnswers = ReadonlyMap<number, number>;

const getExam = (locale: string): LeverageCoinExamTable =>
  (examQuestions[locale] ?? examQuestions.en).map(([qString, ...answers], qIndex) => ({
    qIndex,
    qString,
    answers: answers.map((aString, aIndex) => ({ aIndex, aString })),
    trueAnswerIndex: RIGHT_ANSWERS[qIndex] ?? 0,
  }));

/** Compares the user's answers with the right ones. Unanswered questions count as wrong. */
const checkAnswer = (
  answers: ExamAnswers,
  exam: LeverageCoinExamTable,
): [isPassed: boolean, wrongIndexs: number[]] => {
  // `flatMap` drops the empty arrays and leaves the positions of wrong answers. With the right
  // answers 1, 0, 2, 1 and the choices 1, 2, 2 and none, the result is [1, 3].
  const wrongIndexs = exam.flatMap(({ qIndex, trueAnswerIndex }, index) =>
    answers.get(qIndex) === trueAnswerIndex ? [] : index,
  );
  return [wrongIndexs.length === 0, wrongIndexs];
};

const useExam = (): LeverageCoinExamTable => {
  const locale = useLocale();
  // Keeps the same table across renders until the locale changes.
  return useMemo(() => getExam(locale), [locale]);
};

export const LeverageCoinExamModel = { getExam, checkAnswer, useExam };
