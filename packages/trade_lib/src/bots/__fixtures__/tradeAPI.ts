import { firstValueFrom, type Observable } from 'rxjs';
import { vaultKey } from '../../__fixtures__/vaultKey';
import { createExchangeApiAdapterWithKey } from '../../adapters/createTradeAPI';
import { TradeAPIImpl } from '../../adapters/TradeAPIImpl';
import type { ExchangeOrder } from '../../orders/ExchangeOrder';
import type { BotOrderQuery } from '../botPages';

/** The user of the local services who has a bot of every type. */
export const BOT_USER = 'more@kestrelvane.example';

/** The trade API for a key of `BOT_USER`, created in the same way as in the app. */
export const tradeAPIOf = (market: string) =>
  new TradeAPIImpl(createExchangeApiAdapterWithKey(vaultKey(market, '100002')), market);

/** The first value of a stream; fails when there is none. */
export async function answerOf<T>(stream: Observable<T> | undefined): Promise<NonNullable<T>> {
  const value = stream && (await firstValueFrom(stream));
  if (value === undefined || value === null) throw new Error('the stream gave nothing');
  return value;
}

export async function fetchAllBots(
  api: TradeAPIImpl,
  query: BotOrderQuery,
): Promise<ExchangeOrder[]> {
  const { orders, nextPageToken } = await answerOf(api.queryAllBotOrdersV4(query));
  return nextPageToken
    ? [...orders, ...(await fetchAllBots(api, { ...query, pageToken: nextPageToken }))]
    : orders;
}
