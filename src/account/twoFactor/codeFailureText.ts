import { isRecord } from '@kestrelvane/trade_lib';
import type { AppMessageId } from '../../messages/en';
import { failureDetail } from '../accountErrorTips';

/** Says why a code has not turned the authenticator on or off. */
export const codeFailureText = (
  failure: unknown,
  wrongCode: number,
  str: (id: AppMessageId) => string,
  failed: AppMessageId,
): string =>
  isRecord(failure) && failure.code === wrongCode
    ? str('verification_code_error')
    : `${str(failed)} ${failureDetail(failure, JSON.stringify(failure))}`;
