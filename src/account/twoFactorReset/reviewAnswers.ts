import type { CodeInputParams } from '../codeEntry/CodeInputParams';

/**
 * What users who have lost their authenticator answer to prove who they are. A reviewer compares
 * the answers with the account's data.
 */
export interface ReviewAnswers {
  registrationtime: string;
  nickname: string;
  exchange: string;
}

export const noAnswers: ReviewAnswers = { registrationtime: '', nickname: '', exchange: '' };

/**
 * Params of the page on which the user enters the code from the e-mail and answers the questions.
 */
export interface ReviewParams extends CodeInputParams {
  /** The answers that the user entered in the last attempt. */
  answers: ReviewAnswers;
  saveAnswers: (answers: ReviewAnswers) => void;
}

export const reviewText = (account: string, answers: ReviewAnswers): string =>
  JSON.stringify(
    [
      ['account', account],
      ['registrationtime', answers.registrationtime],
      ['nickname', answers.nickname],
      ['exchange', answers.exchange],
    ].map(([question, answer]) => ({ question, answer })),
  );
