/** A failed operation: the service's own words (a negative code), or a `FailureCode`. */
export interface AccountError {
  code: number;
  message?: string;
}

/** What the service tells with a step: for the password proof, or for whoever answers the step. */
export interface StepData {
  user_id?: string;
  /** Hexadecimal, as `srp_B`. */
  salt?: string;
  srp_B?: string;
  /** PEM text of the key to seal a new password with, and its name at the service. */
  key?: string;
  key_ver?: string | number;
  lang?: string;
  /** JSON text of the challenge. */
  captcha_data?: string;
  email_code_id?: string;
  sms_code_id?: string;
  /** Lets codes be sent again while nobody is signed in. */
  verification_code_token_data?: { token: string };
}

/** The service asks for something before the operation goes on. */
export interface AccountStep {
  done: false;
  data?: StepData;
  /** The kinds of verification that the next request must bring. */
  require?: string[];
  session_id?: string;
  /** Why the last answer to this same step was refused. */
  verify_failed?: AccountError;
}

export interface FinishedStep<Result> {
  done: true;
  data: Result;
  session_id?: string;
}

/** The fields of the next request. A `password` among them never leaves the device as it is. */
export interface StepAnswer {
  password?: string;
  [field: string]: unknown;
}

/** Answers a step, at any later time, by calling one of the two functions; the first call counts. */
export type SessionHandler = (
  step: AccountStep,
  complete: (answer: StepAnswer) => void,
  fail: (error: unknown) => void,
) => void;
