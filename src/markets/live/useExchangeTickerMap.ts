import { GlobalTickerCache, type TickerMap } from '../../device/GlobalTickerCache';

/** The prices of a whole exchange, by "exchange-BASE/QUOTE". */
export const useExchangeTickerMap = (
  exchange: string | undefined,
  _publishEvery = false,
): TickerMap => GlobalTickerCache.shared.getExchangeTickerMap(exchange ?? '');
