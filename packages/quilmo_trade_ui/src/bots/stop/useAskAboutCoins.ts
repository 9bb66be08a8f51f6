import { type ExchangeOrder, SymbolStatus, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { isLeveragedGrid } from '../types/leveragedGrids';
import type { GridProCancelShowProps } from './coinsSheet/gridProCancelShow';
import { askWhatToDoWithCoins, queryPairStatus, toastPairClosed } from './stopQuestions';

/**
 * Asks what becomes of a grid bot's coins before it is stopped elsewhere than on its card. Until the
 * question has gone, it isn't asked again.
 */
export const useAskAboutCoins = (order: ExchangeOrder, tradeApi: TradeAPIImpl | undefined) => {
  const theme = useTheme();
  const $st = useStr();
  const [isAsking, setAsking] = useState(false);

  const ask = (onDecided: GridProCancelShowProps['confirmClick']): void => {
    if (!tradeApi || isAsking) return;
    const letAskAgain = () => setAsking(false);
    setAsking(true);
    // The question comes even when what was pressed has gone meanwhile.
    queryPairStatus(tradeApi, order).subscribe({
      next: (symbolStatusValue) => {
        const isClosed = symbolStatusValue.status === SymbolStatus.MaintainedAndForbidden;
        if (isClosed && isLeveragedGrid(order.orderType)) {
          letAskAgain();
          toastPairClosed({ order, $st });
          return;
        }
        const context = { order, $st, theme, onCancelClick: onDecided };
        askWhatToDoWithCoins(context, symbolStatusValue, letAskAgain);
      },
      error: letAskAgain,
    });
  };

  return { ask, isAsking };
};
