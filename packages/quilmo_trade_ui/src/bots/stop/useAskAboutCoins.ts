import { type ExchangeOrder, SymbolStatus, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { isLeveragedGrid } from '../types/leveragedGrids';
import type { GridProCancelShowProps } from './coinsSheet/gridProCancelShow';
import { askWhatToDoWithCoins, queryPairStatus, toastPairClosed } from './stopQuestions';

/**
 * Lets screens other than the bot's card stop a grid bot: asks whether to convert or to keep its
 * coins. Only one dialog opens at a time.
 */
export const useAskAboutCoins = (order: ExchangeOrder, tradeApi: TradeAPIImpl | undefined) => {
  const theme = useTheme();
  const $st = useStr();
  const [isAsking, setAsking] = useState(false);

  const ask = (onDecided: GridProCancelShowProps['confirmClick']): void => {
    if (!tradeApi || isAsking) return;
    const allowNextDialog = () => setAsking(false);
    setAsking(true);
    // The request isn't cancelled on unmount, so that the dialog opens even if the pressed button
    // has disappeared.
    queryPairStatus(tradeApi, order).subscribe((symbolStatusValue) => {
      const isClosed = symbolStatusValue.status === SymbolStatus.MaintainedAndForbidden;
      if (isClosed && isLeveragedGrid(order.orderType)) {
        allowNextDialog();
        toastPairClosed({ order, $st });
        return;
      }
      const context = { order, $st, theme, onCancelClick: onDecided };
      askWhatToDoWithCoins(context, symbolStatusValue, allowNextDialog);
    });
  };

  return { ask, isAsking };
};
