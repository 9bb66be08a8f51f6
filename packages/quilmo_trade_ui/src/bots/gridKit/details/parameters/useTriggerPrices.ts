import type { ExchangeOrder, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { GridTradingUtils } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { take } from 'rxjs';
import { toast } from '../../../../kit/feedback/toast';
import { withProgress } from '../../../../kit/feedback/withProgress';
import { refusalText } from '../../../money/botRefusal';
import type { ProOrderDetail } from '../parseProOrder';
import { type ParamExtraInfo, type PriceType, readChangedPrice } from './triggerPrices';

/**
 * The price in the bot's record. A price that the service has just confirmed replaces it until the
 * record has a new one.
 */
function useNewestPrice(recordPrice: number | undefined) {
  const [confirmed, setConfirmed] = useState<number>();
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the record has another price
  useEffect(() => setConfirmed(undefined), [recordPrice]);
  return [confirmed ?? recordPrice, setConfirmed] as const;
}

export const useTriggerPrices = (
  { id, orderType }: ExchangeOrder,
  detail: ProOrderDetail | undefined,
  tradeApi: TradeAPIImpl | undefined,
  $st: Str,
) => {
  const [takeProfit, confirmTakeProfit] = useNewestPrice(detail?.trailing);
  const [stopLoss, confirmStopLoss] = useNewestPrice(detail?.stop);
  const [condition, confirmCondition] = useNewestPrice(detail?.condition);
  const prices: ParamExtraInfo = {
    'stop-profit': takeProfit,
    'stop-loss': stopLoss,
    condition,
  };
  const confirm = {
    'stop-profit': confirmTakeProfit,
    'stop-loss': confirmStopLoss,
    condition: confirmCondition,
  };

  const change = (priceType: PriceType, text: string, latest: number | undefined): void => {
    if (!tradeApi) return;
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
        const changed = readChangedPrice(answer);
        if (!changed) return;
        toast($st('account_nickname_change_success'));
        confirm[changed.type](changed.price);
      },
      error: (failure) => toast(refusalText(failure, $st)),
    });
  };
  return { prices, change };
};
