import {
  type ExchangeOrder,
  ExchangeOrderType,
  SymbolStatus,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { type GridProCancelShowProps, gridProCancelShow } from '../orderActions/gridProCancelShow';
import { queryPairStatus, toastPairClosed } from '../orderActions/stopQuestions';

/** A debt or a position can't be kept, so a closed pair keeps these bots running. */
const NEEDING_MARKET: readonly string[] = [
  ExchangeOrderType.gridFuture,
  ExchangeOrderType.gridLeverage,
  ExchangeOrderType.gridLeverageShort,
  ExchangeOrderType.gridLoan,
];

/** Asks how to stop a bot that has got stuck. Until the question has gone, it isn't asked again. */
export const useStopStuckBot = (order: ExchangeOrder, tradeApi: TradeAPIImpl | undefined) => {
  const theme = useTheme();
  const $st = useStr();
  const [isAsking, setAsking] = useState(false);

  const ask = (confirmClick: GridProCancelShowProps['confirmClick']): void => {
    if (!tradeApi || isAsking) return;
    const letAskAgain = () => setAsking(false);
    setAsking(true);
    // The question comes even when the card has scrolled away meanwhile.
    queryPairStatus(tradeApi, order).subscribe({
      next: (symbolStatusValue) => {
        const isClosed = symbolStatusValue.status === SymbolStatus.MaintainedAndForbidden;
        if (isClosed && NEEDING_MARKET.includes(order.orderType)) {
          letAskAgain();
          toastPairClosed({ order, $st, theme });
          return;
        }
        const title = $st('grid_pro_confirm');
        const viewDismiss = letAskAgain;
        gridProCancelShow({
          title,
          confirmClick,
          order,
          symbolStatusValue,
          theme,
          $st,
          viewDismiss,
        });
      },
      error: letAskAgain,
    });
  };

  return { ask, isAsking };
};
