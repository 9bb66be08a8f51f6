import { createHmac } from 'node:crypto';
import { isSignedIn } from '../account/tokens';
import type { ServicesState, TradingToken } from '../state';
import { refusalCode, refuse } from './reply';
import type { SentRequest } from './request';

/** How much the time in a signed request may differ from the server's clock. */
const TOLERANCE_MS = 30_000;

/**
 * The part of a request's address that its signature covers, together with method, body and time.
 * There are two, for clients that use http and for those that come through an https proxy.
 */
export const signedTexts = {
  /** Signatures for the trade RPC service cover the whole address of a request. */
  address: ({ headers, target }: SentRequest) =>
    ['http', 'https'].map((scheme) => `${scheme}://${headers.host}${target}`),
  /**
   * Signatures for the exchange services cover the path of a request. With http the host is a part
   * of it, because clients cut off only "https://" before they look for the first "/".
   */
  path: ({ headers, target }: SentRequest) => [`//${headers.host}${target}`, target],
};

export function findTradingToken(state: ServicesState, token: string): TradingToken {
  const found =
    state.tradingTokens.get(token) ??
    refuse(refusalCode.tradingTokenRefused, 'the trading token is missing or unknown');
  if (!isSignedIn(state, found.accountToken)) {
    refuse(refusalCode.tradingTokenRefused, 'the user of the trading token has signed out');
  }
  if (found.expireAt <= Date.now()) {
    refuse(refusalCode.tradingTokenExpired, 'the trading token has expired');
  }
  return found;
}

export function checkSignature(
  request: SentRequest,
  { secret }: TradingToken,
  addresses: readonly string[],
): void {
  const { method, headers, rawBody } = request;
  const time = String(headers.timestamp);
  if (!/^\d{13}$/.test(time)) {
    refuse(refusalCode.wrongTime, 'Timestamp must be milliseconds in digits');
  }
  if (Math.abs(Number(time) - Date.now()) > TOLERANCE_MS) {
    refuse(refusalCode.wrongTime, `Timestamp is ${Number(time) - Date.now()} ms off`);
  }
  const body = method === 'POST' ? rawBody.toString() : '';
  const accepted = addresses.map((address) =>
    createHmac('sha256', secret)
      .update(method + address + body + time)
      .digest('base64'),
  );
  if (!accepted.includes(String(headers.signature))) {
    refuse(refusalCode.wrongSignature, 'Signature does not fit what was sent');
  }
}
