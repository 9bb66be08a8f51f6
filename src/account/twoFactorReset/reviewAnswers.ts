/** What the reviewer compares with the account, in the order of the page. */
export interface ReviewAnswers {
  registrationtime: string;
  nickname: string;
  exchange: string;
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
