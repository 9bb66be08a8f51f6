import { randomBytes, randomInt } from 'node:crypto';
import type { Log } from '../core/log';
import { refuse } from '../core/reply';

/** Actions that the user must confirm with a code. */
export const codeActions = [
  'login',
  'withdraw',
  'register',
  'forget_password',
  'account_bind',
  'add_whitelist_address',
  'modify_address_tag',
  'move_to_whitelist_address',
  'move_out_whitelist_address',
  'open_whitelist_withdraw',
  'close_whitelist_withdraw',
  'reset_otp',
] as const;

export type CodeAction = (typeof codeActions)[number];
export type CodeKind = 'email' | 'sms' | 'voice';

export interface SentCode {
  readonly id: string;
  readonly account: string;
  readonly kind: CodeKind;
  readonly code: string;
  /** The code is valid only for this action, or for the operation with this grant token. */
  readonly purpose: string;
  /** The time when the code was sent, in milliseconds since 1970 like `expireAt`. */
  sentAt: number;
  expireAt: number;
}

/** The part of the account state that the functions below need. */
interface SentCodes {
  readonly codes: SentCode[];
}

export const codeRefusal = {
  tooSoon: -4,
  tooMany: -3210,
  wrong: -4209,
  expired: -4210,
  /**
   * Replaces `wrong` when a step requires several verification codes, and one of them is wrong. The
   * message then names its kind.
   */
  oneWrong: -4212,
} as const;

const LIFETIME_MS = 10 * 60_000;
const MINUTE_MS = 60_000;

/**
 * The minimum time between two codes to one account: a little less than the 60 seconds that clients
 * wait before they request another code.
 */
const MIN_PAUSE_MS = 50_000;

/**
 * How many codes can be sent to one account within a minute. Only somebody who tries to guess codes
 * needs more.
 */
const MAX_PER_MINUTE = 20;

/**
 * The first digit of a code depends on its kind, so that a code never matches a code of another
 * kind.
 */
const firstDigit = { email: 1, sms: 2, voice: 3 } as const;

const countSince = ({ codes }: SentCodes, account: string, time: number): number =>
  codes.filter((sent) => sent.account === account && sent.sentAt > Date.now() - time).length;

type WantedCode = Pick<SentCode, 'account' | 'kind' | 'purpose'>;

/** Sends a code and returns its id, which the client must send back with the code. */
export function sendCode(state: SentCodes, log: Log, wanted: WantedCode): string {
  const { account, kind } = wanted;
  if (countSince(state, account, MINUTE_MS) >= MAX_PER_MINUTE) {
    refuse(codeRefusal.tooMany, 'too many codes within a minute');
  }
  const id = randomBytes(8).toString('hex');
  const code = `${firstDigit[kind]}${String(randomInt(100_000)).padStart(5, '0')}`;
  state.codes.push({ ...wanted, id, code, sentAt: Date.now(), expireAt: Date.now() + LIFETIME_MS });
  // Log the code: users of the demo read it in the terminal, since no mail or SMS is sent.
  log(`Code for ${account}: ${code}`);
  return id;
}

export function sendCodeAgain(state: SentCodes, log: Log, wanted: WantedCode): string {
  if (countSince(state, wanted.account, MIN_PAUSE_MS) > 0) {
    refuse(codeRefusal.tooSoon, 'the last code has only just been sent');
  }
  return sendCode(state, log, wanted);
}

/** A code that the user has entered. Without an id, the newest code of this kind counts. */
interface CodeInput extends WantedCode {
  readonly code: string;
  readonly id: string | undefined;
}

/** Expires all codes for this purpose, so that none can be used a second time. */
export function invalidateCodes({ codes }: SentCodes, account: string, purpose: string): void {
  for (const sent of codes) {
    if (sent.account === account && sent.purpose === purpose) sent.expireAt = 0;
  }
}

export function checkCode(
  { codes }: SentCodes,
  input: CodeInput,
  wrongCode: number = codeRefusal.wrong,
): void {
  const sent = codes.findLast(
    ({ id, account, kind, purpose }) =>
      account === input.account &&
      kind === input.kind &&
      purpose === input.purpose &&
      (input.id === undefined || input.id === id),
  );
  if (sent?.code !== input.code) refuse(wrongCode, `wrong code, type=${input.kind}`);
  if (sent.expireAt <= Date.now()) refuse(codeRefusal.expired, 'the code has expired');
}
