/**
 * The error of a failed operation. `code` is an error code of the account service, or a
 * `FailureCode` of this client.
 */
export interface AccountError {
  code: number;
  message?: string;
}

export interface StepData {
  user_id?: string;
  /**
   * The salt with which the password is hashed. It is hexadecimal, like `srp_B`, the service's
   * public key for proofs of passwords.
   */
  salt?: string;
  srp_B?: string;
  /** The public key that encrypts a new password, as PEM text. `key_ver` is its version. */
  key?: string;
  key_ver?: string | number;
  lang?: string;
  /** The captcha challenge as JSON text. */
  captcha_data?: string;
  email_code_id?: string;
  sms_code_id?: string;
  /** A token that allows sending codes again while nobody is signed in. */
  verification_code_token_data?: { token: string };
}

/**
 * A response of the service that asks for more data, such as a verification code, before the
 * operation continues.
 */
export interface AccountStep {
  done: false;
  data?: StepData;
  /** The types of verification that the next request must contain. */
  require?: string[];
  session_id?: string;
  /** Why the service rejected the previous answer to this step. */
  verify_failed?: AccountError;
}

export interface FinishedStep<Result> {
  done: true;
  data: Result;
  session_id?: string;
}

/**
 * The session handler's answer to a step: fields for the next request. The client never sends a
 * `password` itself, only a proof of it.
 */
export interface StepAnswer {
  password?: string;
  [field: string]: unknown;
}

/**
 * A function of the app that answers the service's steps, for example by asking the user for a
 * code. It must call `complete` or `fail`, now or later; only the first call counts.
 */
export type SessionHandler = (
  step: AccountStep,
  complete: (answer: StepAnswer) => void,
  fail: (error: unknown) => void,
) => void;
