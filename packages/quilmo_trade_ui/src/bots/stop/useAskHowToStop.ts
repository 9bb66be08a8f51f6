/*
 * Asks the server for the status of the order's pair, then shows either the stop dialog or, for a
 * leveraged grid whose pair is closed, just a toast. `isAsking` is set before the request goes out
 * and cleared at whichever end is reached: the toast, the dismissal of the dialog or a failed
 * request. The caller's `confirmClick` is handed to the dialog as it is.
 */
import { type ExchangeOrder, SymbolStatus, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { isLeveragedGrid } from '../types/leveragedGrids';
import { type GridProCancelShowProps, gridProCancelShow } from './gridProCancelShow';
import { queryPairStatus, toastPairClosed } from './stopQuestions';

/** Asks how to stop a grid bot. Until the question has gone, it isn't asked again. */
export const useAskHowToStop = (order: ExchangeOrder, tradeApi: TradeAPIImpl | undefined) => {
  const theme = useTheme();
  const $st = useStr();
  const [isAsking, setAsking] = useState(false);

  const ask = (confirmClick: GridProCancelShowProps['confirmClick']): void => {
    if (!tradeApi || isAsking) return;
    const letAskAgain = () => setAsking(false);
    setAsking(true);
    // The question comes even when what was pressed has gone meanwhile.
    queryPairStatus(tradeApi, order).subscribe({
      next: (symbolStatusValue) => {
        const isClosed = symbolStatusValue.status === SymbolStatus.MaintainedAndForbidden;
        if (isClosed && isLeveragedGrid(order.orderType)) {
          // No dialog opens on this path, so `viewDismiss` can't clear the flag later.
          letAskAgain();
          toastPairClosed({ order, $st, theme });
          return;
        }
        gridProCancelShow({
          title: $st('grid_pro_confirm'),
          confirmClick,
          order,
          symbolStatusValue,
          theme,
          $st,
          viewDismiss: letAskAgain,
        });
      },
      error: letAskAgain,
    });
  };

  return { ask, isAsking };
};
