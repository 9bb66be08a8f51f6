import type { Observable } from 'rxjs';
import type { ExamAnswers, LeverageCoinExamTable } from './LeverageCoinExamModel';

/** The host app registers the screens of the test under these names. */
export const examRoutes = {
  exam: 'leverageCoinExam',
  failed: 'leverageCoinExamFailed',
  success: 'leverageCoinExamSuccess',
} as const;

export interface ExamParams {
  /** Reports to the host app's server that the user has passed. */
  passAction: () => Observable<{ passed: boolean }>;
}

export interface ExamFailedParams {
  answer: ExamAnswers;
  exam: LeverageCoinExamTable;
  wrongIndexs: readonly number[];
}
