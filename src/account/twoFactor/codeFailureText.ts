import { isRecord } from '@kestrelvane/trade_lib';
import type { AppMessageId } from '../../messages/en';
import { failureDetail } from '../accountErrorTips';

/** The text that explains why a code did not turn the authenticator on or off. */
export const codeFailureText = (
  failure: unknown,
  wrongCode: number,
  str: (id: AppMessageId) => string,
  failedMessage: AppMessageId,
): string =>
  isRecord(failure) && failure.code === wrongCode
    ? str('verification_code_error')
    : `${str(failedMessage)} ${failureDetail(failure, JSON.stringify(failure))}`;
