import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { UserParams } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { map, type Observable, of } from 'rxjs';
import { SelectorSheet } from '../../kit/sheets/SelectorSheet';
import type { AppSheetHandle } from '../../kit/sheets/StackBottomSheetContext';

/** Above these amounts, a bot's first purchase may move the price against the user. */
const LARGE_INVESTMENTS: Readonly<Partial<Record<string, number>>> = {
  USDT: 50000,
  BTC: 1,
  ETH: 10,
};

const isLarge = ({ earnCoin, invest }: UserParams) => {
  const threshold = LARGE_INVESTMENTS[earnCoin];
  return threshold !== undefined && new SafeDecimal(invest).greaterThan(threshold);
};

/**
 * Emits how far from the current price the bot may open, as a fraction, or "" for no limit. If a
 * large investment has no limit, the user is asked to set one. Emits "cancel" when that sheet is
 * closed.
 */
export const checkChangeSlippageControl = (
  params: UserParams,
  appSheet: AppSheetHandle,
  $st: Str,
): Observable<string> => {
  if (params.openPriceLimit || !isLarge(params)) {
    return of(params.openPriceLimit);
  }
  const value = '5%';
  return SelectorSheet(
    appSheet,
    $st('trading_bot_advanced_slippage_title'),
    $st('grid_create_order_big_invest_change_slippage_tip', { value }),
    [
      { key: '0.05', name: $st('yes_please_set_as', { value }) },
      { key: 'no', name: $st('no_keep_no_control') },
    ],
    '0.05',
  ).pipe(map((key = 'cancel') => (key === 'no' ? '' : key)));
};
