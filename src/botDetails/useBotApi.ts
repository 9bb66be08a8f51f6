import { ExchangeID, type ExchangeOrder, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useDataProvider } from '../keys/useDataProvider';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';

/**
 * The API for requests with the bot's key, even if the user's list of keys doesn't hold this key.
 * While the bot is unknown, the API of the operator's exchange, which can fetch all bots of the
 * user.
 */
export const useBotApi = (
  bot: Pick<ExchangeOrder, 'exchange' | 'key_id'> | undefined,
): TradeAPIImpl =>
  (
    useDataProvider(bot?.exchange, bot?.key_id) ??
    ExchangeDataProvider.getFakeProvider(ExchangeID.QUILMOV2)
  ).api;
