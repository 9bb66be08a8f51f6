import { ExchangeID, type ExchangeOrder, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useDataProvider } from '../keys/useDataProvider';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';

/**
 * The trade API of the key that a bot runs on, also of one that this device doesn't list. Before the
 * key is known, the bot service still tells its user everything.
 */
export const useBotApi = (
  bot: Pick<ExchangeOrder, 'exchange' | 'key_id'> | undefined,
): TradeAPIImpl =>
  (
    useDataProvider(bot?.exchange, bot?.key_id) ??
    ExchangeDataProvider.getFakeProvider(ExchangeID.QUILMOV2)
  ).api;
