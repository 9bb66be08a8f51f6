import type { ExchangeOrder, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { GridTradingUtils } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { take } from 'rxjs';
import { toast } from '../../../../kit/feedback/toast';
import { withProgress } from '../../../../kit/feedback/withProgress';
import { refusalText } from '../../../money/botRefusal';
import type { ProOrderDetail } from '../parseProOrder';
import { type ParamExtraInfo, type PriceType, pricesOf, readChangedPrice } from './triggerPrices';

export const useTriggerPrices = (
  { id, orderType }: ExchangeOrder,
  detail: ProOrderDetail | undefined,
  tradeApi: TradeAPIImpl | undefined,
  $st: Str,
) => {
  // Prices that the service has just confirmed. They replace those in the bot's record until it has
  // new ones.
  const [confirmed, setConfirmed] = useState<ParamExtraInfo>({});
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the record has other prices
  useEffect(() => setConfirmed({}), [detail?.trailing, detail?.stop, detail?.condition]);
  const prices = { ...(detail && pricesOf(detail)), ...confirmed };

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
        setConfirmed((before) => ({ ...before, ...changed }));
      },
      error: (failure) => toast(refusalText(failure, $st)),
    });
  };
  return { prices, change };
};
