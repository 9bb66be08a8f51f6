import type { CodeInputParams } from '../codeEntry/CodeInputParams';

/** What the reviewer compares with the account, in the order of the page. */
export interface ReviewAnswers {
  registrationtime: string;
  nickname: string;
  exchange: string;
}

export const noAnswers: ReviewAnswers = { registrationtime: '', nickname: '', exchange: '' };

/** Of the page for the code and the answers. */
export interface ReviewParams extends CodeInputParams {
  /** Those of the last try. */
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
