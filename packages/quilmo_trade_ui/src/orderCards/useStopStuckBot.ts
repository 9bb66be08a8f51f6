import {
  type ExchangeOrder,
  ExchangeOrderType,
  requestWithRetry,
  SymbolStatus,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { take } from 'rxjs';
import { ProgressHUD } from '../feedback/ProgressHUD';
import { toast } from '../feedback/toast';
import { type GridProCancelShowProps, gridProCancelShow } from '../orderActions/gridProCancelShow';

/** They can't keep their coins when their pair is closed: there is nothing to choose. */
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
    const { base, baseDisplay, quote, orderType } = order;
    const letAskAgain = () => setAsking(false);
    setAsking(true);
    ProgressHUD.show();
    // The question comes even when the card has scrolled away meanwhile.
    requestWithRetry(() => tradeApi.querySymbolStatus({ base, quote }))
      .pipe(take(1))
      .subscribe({
        next: (symbolStatusValue) => {
          ProgressHUD.dismiss();
          const isClosed = symbolStatusValue.status === SymbolStatus.MaintainedAndForbidden;
          if (isClosed && NEEDING_MARKET.includes(orderType)) {
            letAskAgain();
            toast($st('bot_cancel_error_50', { symbol: `${baseDisplay}/${quote}` }));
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
        error: () => {
          ProgressHUD.dismiss();
          letAskAgain();
        },
      });
  };

  return { ask, isAsking };
};
