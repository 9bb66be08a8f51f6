import type { Str } from '@kestrelvane/ui_base';
import { toDisplayName } from '../keys/keyInfoList';
import type { TradeSelectedInfo } from '../store/AppStoreState';

/** The names of the selected pair and key, such as "BTC/USDT" and "Kucoin(Spot)". */
export function selectionNames({ keyInfo, isFuture, symbol }: TradeSelectedInfo, str: Str) {
  const market = str(isFuture ? 'trade_perpetual_title' : 'trade_spot_title');
  return {
    pair: `${symbol.baseDisplay}/${symbol.quote}`,
    key: `${toDisplayName(keyInfo)}(${market})`,
  };
}
