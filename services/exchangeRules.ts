import { refusalCode, refuse } from './core/reply';
import { seedLeveragedTokens } from './seed/coins';
import type { VaultKey } from './state';

/** Id of the operator's own exchange. */
export const OPERATOR = 'quilmo.v2';

/**
 * A key with this text in any of its fields can be stored, but its exchange refuses it. Lets tests
 * and the demo show a refused key.
 */
export const REFUSED_API_KEY = 'refused-key';

const NO_PERMISSION = -14;

/** Refuses a call with the key of another exchange, or with a key that the exchange rejects. */
export function expectAccepted(
  { exchange, apiKey, secret, extra }: VaultKey,
  requestedExchange: string,
): void {
  if (requestedExchange !== exchange)
    refuse(refusalCode.malformed, `the key belongs to ${exchange}`);
  if ([apiKey, secret, extra].includes(REFUSED_API_KEY))
    refuse(NO_PERMISSION, 'the exchange refuses this key');
}

/** Exchanges whose keys have a third field, such as a passphrase or a customer number. */
const exchangesWithThirdField = ['kucoin', 'okex', 'coinbase.pro', 'bitget', 'bitopro', 'bitstamp'];

/**
 * Whether a key has the right number of fields for its exchange. On FTX the third one, a
 * sub-account, is optional.
 */
export const fitsExchange = (exchange: string, third: string | undefined): boolean =>
  exchange === 'ftx' || exchangesWithThirdField.includes(exchange) === (third !== undefined);

/**
 * An exchange whose market list has no order limits, so that clients can't check them in advance.
 */
export const WITHOUT_LIMITS = 'indodax';

/** The minimum value of an order in dollars, on every exchange. */
export const MIN_ORDER = 5;

/**
 * The trading fee of an exchange as a fraction of the traded value, the same for makers and takers.
 */
export const feeRateOf = (exchange: string): number => (exchange === OPERATOR ? 0.0005 : 0.001);

/** The country whose users may not trade leveraged tokens, nor run futures bots. */
export const CLOSED_COUNTRY = 'CN';

export const isLeveragedToken = (base: string): boolean =>
  seedLeveragedTokens.some(([symbol]) => symbol === base);
