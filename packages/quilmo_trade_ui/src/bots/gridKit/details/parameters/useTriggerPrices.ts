/*
 * Combines the prices in a bot's record with those the service has confirmed since, and sends
 * changes of the stop prices. A confirmed price is handed to `useNewestValue`, so the page needn't
 * wait for a new record to show it.
 */
import type { ExchangeOrder, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { GridTradingUtils } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { take } from 'rxjs';
import { toast } from '../../../../kit/feedback/toast';
import { withProgress } from '../../../../kit/feedback/withProgress';
import { refusalText } from '../../../money/botRefusal';
import type { ProOrderDetail } from '../parseProOrder';
import { useNewestValue } from '../useNewestValue';
import { type ParamExtraInfo, readChangedPrice, type StopPriceType } from './triggerPrices';

/** The prices at which a bot starts or stops by itself, and a function that changes a stop price. */
export const useTriggerPrices = (
  { id, orderType }: ExchangeOrder,
  detail: ProOrderDetail | undefined,
  tradeApi: TradeAPIImpl | undefined,
  $st: Str,
) => {
  const [takeProfit, acceptTakeProfit] = useNewestValue(detail?.trailing);
  const [stopLoss, acceptStopLoss] = useNewestValue(detail?.stop);
  const prices: ParamExtraInfo = {
    'stop-profit': takeProfit,
    'stop-loss': stopLoss,
    condition: detail?.condition,
  };
  // Keyed by the same names as the request, so an answer updates only the price that was changed.
  const accept = { 'stop-profit': acceptTakeProfit, 'stop-loss': acceptStopLoss };

  const change = (priceType: StopPriceType, text: string, latest: number | undefined): void => {
    if (!tradeApi) return;
    // An empty text is sent as null, which removes the price, while the direction is worked out
    // from "0". If no direction results, "-1" is sent.
    withProgress(() =>
      tradeApi
        .changeOrderTriggerPrices({
          orderId: id,
          orderType,
          priceType,
          triggerPrices: text || null,
          direction: GridTradingUtils.getConditionDirection(text || '0', latest) ?? '-1',
        })
        .pipe(take(1)),
    ).subscribe({
      next: (answer) => {
        // A removed price reads as 0 and must be accepted, hence the strict comparison: only
        // undefined, an answer without this price, ends here without a toast.
        const price = readChangedPrice(answer, priceType);
        if (price === undefined) return;
        toast($st('account_nickname_change_success'));
        accept[priceType](price);
      },
      error: (failure) => toast(refusalText(failure, $st)),
    });
  };
  return { prices, change };
};
