import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { UserParams } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { map, type Observable, of } from 'rxjs';
import { SelectorSheet } from '../../kit/sheets/SelectorSheet';
import type { AppSheetHandle } from '../../kit/sheets/StackBottomSheetContext';

/**
 * Investments above these amounts are large: the bot's first purchase may move the price against
 * the user.
 */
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
 * Suggests a limit for how far the price may move before the bot opens, if a large investment has
 * none. Emits the limit as a fraction, "" for no limit, or "cancel" when the user closes the sheet.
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
