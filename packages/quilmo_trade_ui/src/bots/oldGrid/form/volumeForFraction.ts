import { NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import { GridUtils } from '@kestrelvane/trade_processors';
import { catchError, EMPTY, map, type Observable, tap } from 'rxjs';
import { toast } from '../../../kit/feedback/toast';
import { withProgress } from '../../../kit/feedback/withProgress';
import { fractionAsPercent } from '../../../kit/text/numberTexts';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

const { formatterDecimalToStr } = NumberCommonUtils;

interface Range {
  high: number;
  low: number;
  count: number;
}

/**
 * Fetches the quantity that each grid trades when a fraction of the user's balance is invested.
 * Emits "0" when that is too little for the price range, and nothing after an error. Both show a
 * message.
 */
export const volumeForFraction = (
  { $st, symbol, market, tradeAPI, balance }: BaseTradingProps,
  { high, low, count }: Range,
  fraction: number,
): Observable<string> =>
  withProgress(() =>
    GridUtils.requireGridPerVolume(
      tradeAPI,
      high,
      low,
      count,
      symbol,
      fraction,
      balance.baseAvailable,
      balance.quoteAvailable,
      market,
      $st,
    ),
  ).pipe(
    map((volume) =>
      new SafeDecimal(volume).greaterThan(0) ? formatterDecimalToStr(volume, symbol.amount) : '0',
    ),
    tap((volume) => {
      if (volume !== '0') return;
      const percent = fractionAsPercent(fraction);
      toast($st('grid_per_volume_not_enough_balance_percent', { percent }));
    }),
    catchError((error: unknown) => {
      toast(error);
      return EMPTY;
    }),
  );
