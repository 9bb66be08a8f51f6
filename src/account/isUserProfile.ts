import { isRecord, isRecordWith, isText, isTextOrAbsent } from '@kestrelvane/trade_lib';
import type { AccountProfile } from '../store/AppStoreState';

const isBoundAccount = isRecordWith<{ account: string }>({ account: isText });

const texts = ['nickname', 'avatar', 'otpState', 'inviteUrl'] as const;

/**
 * Whether a record is a user that the screens can draw. The app saves this record, so a malformed
 * one would break every later start, too.
 */
export const isUserProfile = (value: unknown): value is AccountProfile =>
  isRecord(value) &&
  typeof value.userId === 'string' &&
  value.userId !== '' &&
  (value.accounts === undefined ||
    (Array.isArray(value.accounts) && value.accounts.every(isBoundAccount))) &&
  texts.every((name) => isTextOrAbsent(value[name]));
