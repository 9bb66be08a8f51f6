import { seedLeveragedTokens } from './seed/coins';

/** The operator's own exchange. */
export const OPERATOR = 'quilmo.v2';

/** A key that holds this text in any of its fields can be stored, but its exchange refuses it. */
export const REFUSED_API_KEY = 'refused-key';

/** Keys of these exchanges have a third text: a passphrase, a customer's number … */
const threeTexts = ['kucoin', 'okex', 'coinbase.pro', 'bitget', 'bitopro', 'bitstamp'];

/** FTX names a sub-account there, and only where there is one. */
export const fitsExchange = (exchange: string, third: string | undefined): boolean =>
  exchange === 'ftx' || threeTexts.includes(exchange) === (third !== undefined);

/** Its market list says nothing about the size of orders, so clients can't refuse one themselves. */
export const WITHOUT_LIMITS = 'indodax';

/** No exchange takes an order that is worth less, in dollars. */
export const MIN_ORDER = 5;

/** Maker and taker pay the same here; a fraction of what is traded. */
export const feeRateOf = (exchange: string): number => (exchange === OPERATOR ? 0.0005 : 0.001);

/** From here nobody may trade leveraged tokens, nor run bots on futures. */
export const CLOSED_COUNTRY = 'CN';

export const isLeveragedToken = (base: string): boolean =>
  seedLeveragedTokens.some(([symbol]) => symbol === base);
