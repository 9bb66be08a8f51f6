import { isRecord } from '@kestrelvane/trade_lib';
import type { AppMessageId } from '../messages/en';
import I18nWrapper from '../messages/I18nWrapper';

const UNKNOWN_ERROR = 'Unknown error';
const FREEZING_MINUTES = '30';

const tips = new Map<unknown, AppMessageId>([
  [-4209, 'verification_code_error'],
  [-4210, 'verification_code_expired'],
  [-3210, 'verification_code_send_too_quick'],
  [-2003, 'account_already_exists'],
  [-24004, 'account_already_exists'],
  [-1203, 'sign_in_account_not_exists'],
  [-1204, 'sign_in_account_not_exists'],
  [-8209, 'account_verify_error'],
  [-5203, 'verification_code_error'],
  [-99999, 'account_too_many_requests'],
  [-2, 'account_session_timeout'],
  [-9206, 'account_session_timeout'],
  [-11206, 'account_session_timeout'],
  [-3, 'account_session_timeout'],
  [-13100, 'account_bind_error_bound'],
  [-30207, 'account_bind_error_used'],
  [-99998, 'network_error'],
  // Error codes of the HTTP client, for requests that don't use the account client.
  ['ERR_NETWORK', 'network_error'],
  ['ECONNABORTED', 'network_error'],
  [-23003, 'account_invalid_user_migrating'],
  [-46210, 'ga_unbind_too_quick_error'],
  [-3300, 'sign_up_invalid_email_address'],
  [-1009, 'account_locked_error'],
  [-32003, 'account_user_not_exists'],
]);

/**
 * Error texts for wrong verification codes, by a part of the service's message: only this message
 * says which kind of code was wrong.
 */
const wrongCodes: [part: string, tip: AppMessageId][] = [
  ['type=otp', 'withdraw_code_verify_failed_google'],
  ['type=sms', 'sms_verify_code_error'],
  ['type=email', 'email_verify_code_error'],
  ['type=voice', 'voice_verify_code_error'],
];

export function parseVerifyCodeErrorMsg(
  message: string | undefined,
  str: (id: string) => string,
): string {
  const [, tip] = wrongCodes.find(([part]) => message?.includes(part)) ?? [];
  return str(tip ?? 'verification_code_error');
}

/**
 * Error codes of the account client and the HTTP client for a request without a readable answer.
 */
const noAnswerCodes: unknown[] = [-99900, -99998, 'ERR_NETWORK', 'ECONNABORTED'];

/**
 * The reason to show after "Failed to …": a network error in plain words, otherwise `detail`, which
 * helps support.
 */
export const failureDetail = (failure: unknown, detail: string): string =>
  isRecord(failure) && noAnswerCodes.includes(failure.code)
    ? I18nWrapper.strings('network_error')
    : detail;

/** The text that tells the user why an account request failed. */
export function parseErrorTips(error: unknown, isSmsLimited = false): string {
  if (typeof error === 'string') return error || UNKNOWN_ERROR;
  const { code, message }: Record<string, unknown> = isRecord(error) ? error : {};
  const text = typeof message === 'string' ? message : '';
  const { strings } = I18nWrapper;

  if (code === -3210 && isSmsLimited) return strings('account_sms_code_error_limit');
  if (code === -4212) return parseVerifyCodeErrorMsg(text, strings);
  const tip = tips.get(code);
  if (tip) return strings(tip, { minutes: FREEZING_MINUTES });
  // The number of dots after "network error" tells the support team which layer failed.
  if (text === 'Network request failed') return `${strings('network_error')}.`;
  if (code === -99900 && text.includes('Network Error')) return `${strings('network_error')}..`;
  return [code, text].filter(Boolean).join(': ') || UNKNOWN_ERROR;
}

/**
 * Like `parseErrorTips`, but for signing in, where a wrong SMS code blocks further attempts for a
 * minute: the text mentions this limit.
 */
export const parseSignInErrorTips = (error: unknown): string => parseErrorTips(error, true);
