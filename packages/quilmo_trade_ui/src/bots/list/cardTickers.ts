import type { PairOfMarket, Ticker } from '@kestrelvane/trade_lib';
import type { Observable } from 'rxjs';

/** The key of a bot's ticker: "exchange/BASE/QUOTE", with the names from the bot's record. */
export type BotOrderTickerKey = `${string}/${string}/${string}`;

export type CardTickerMap = ReadonlyMap<BotOrderTickerKey, Ticker>;

export type SubscribeTickerBatch = (
  pairs: readonly PairOfMarket[],
) => Observable<readonly Ticker[]>;

export const botOrderTickerKey = (
  exchange: string | undefined,
  base: string | undefined,
  quote: string | undefined,
): BotOrderTickerKey => `${exchange ?? ''}/${base ?? ''}/${quote ?? ''}`;
