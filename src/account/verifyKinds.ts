import { isMailAccount } from './accountRules';

/** The kinds of proof that the account service can require, for example before a sign-in. */
export const VerifyType = {
  verify_captcha: 'verify_captcha',
  /** A code by SMS or e-mail, whichever fits the account. */
  verify_code: 'verify_code',
  email_code: 'email_code',
  sms_code: 'sms_code',
  verify_otp: 'verify_otp',
  /** Another name that the service uses for `verify_otp`. */
  otp_code: 'otp_code',
  verify_password: 'verify_password',
  /** Requires the user to set a new password. */
  password_secret: 'password_secret',
  /**
   * A code from a phone call. The service accepts it in place of an SMS code, but never asks for
   * one.
   */
  voice_code: 'voice_code',
} as const;

/** The field of the answer to the service that holds each kind of proof. */
export const VerifyDataKey = {
  verify_captcha: 'captcha_response',
  verify_code: 'verify_code',
  email_code: 'email_code',
  sms_code: 'sms_code',
  verify_otp: 'otp_code',
  verify_password: 'password',
  password_secret: 'password',
  voice_code: 'voice_code',
} as const;

/** The field of the answer to the service that holds the id of each kind of code. */
export const VerifyCodeKey = {
  email_code: 'email_code_id',
  sms_code: 'sms_code_id',
  voice_code: 'voice_code_id',
} as const;

export type CodeKind = 'email_code' | 'sms_code' | 'verify_otp';

export type CodeIds = Partial<Record<(typeof VerifyCodeKey)[keyof typeof VerifyCodeKey], string>>;

/** The answer to the service: all proofs that it has required at once. */
export type VerifyAnswer = CodeIds &
  Partial<Record<'email_code' | 'sms_code' | 'voice_code' | 'otp_code' | 'verify_code', string>> & {
    captcha_response?: unknown;
    password?: string;
    /** JSON text with the answers by which users without their authenticator prove who they are. */
    questions?: string;
  };

export const codeKindOf = (account: string) =>
  isMailAccount(account) ? VerifyType.email_code : VerifyType.sms_code;
