import { isMailAccount } from './accountRules';

/** What a step of the account service can ask for. */
export const VerifyType = {
  verify_captcha: 'verify_captcha',
  /** A code of the kind that fits the account. */
  verify_code: 'verify_code',
  email_code: 'email_code',
  sms_code: 'sms_code',
  verify_otp: 'verify_otp',
  /** The same as `verify_otp`. */
  otp_code: 'otp_code',
  verify_password: 'verify_password',
  /** A new password. */
  password_secret: 'password_secret',
  /** Never asked for: a call can bring the code of an SMS. */
  voice_code: 'voice_code',
} as const;

/** The field of the answer that carries each kind. */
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

/** The field that names which sent code is meant. */
export const VerifyCodeKey = {
  email_code: 'email_code_id',
  sms_code: 'sms_code_id',
  voice_code: 'voice_code_id',
} as const;

/** The kinds for which a screen asks the user. */
export type CodeKind = 'email_code' | 'sms_code' | 'verify_otp';

export type CodeIds = Partial<Record<(typeof VerifyCodeKey)[keyof typeof VerifyCodeKey], string>>;

/** All answers to one step. */
export type VerifyAnswer = CodeIds &
  Partial<Record<'email_code' | 'sms_code' | 'voice_code' | 'otp_code' | 'verify_code', string>> & {
    captcha_response?: unknown;
    password?: string;
    /** JSON text of what a user without their authenticator tells about themselves. */
    questions?: string;
  };

/** How a code reaches the owner of an account. */
export const codeKindOf = (account: string) =>
  isMailAccount(account) ? VerifyType.email_code : VerifyType.sms_code;
