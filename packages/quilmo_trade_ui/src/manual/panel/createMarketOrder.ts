import type { ExchangeOrderSide, ExchangeSymbol, TradeAPIImpl } from '@kestrelvane/trade_lib';
import {
  MarketTradingProcessor,
  type MarketTradingUserParams,
} from '@kestrelvane/trade_processors';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { concatMap, type Observable, of } from 'rxjs';
import {
  CheckMarketTradingCost,
  type MarketTradeType,
} from '../../bots/create/CheckMarketTradingCost';
import { withProgress } from '../../kit/feedback/withProgress';
import { createManualOrder, type OrderingPanel } from './createManualOrder';
import type { ManualPanelProps } from './ManualPanelProps';

/** Compares an order with the order book, and emits whether the order may be placed. */
type CostCheck = (
  symbol: ExchangeSymbol,
  price: number,
  side: ExchangeOrderSide,
  tradeAPI: TradeAPIImpl,
  quantity: string,
  tradeType: MarketTradeType,
  theme: ThemeData,
  str: Str,
) => Observable<boolean>;

interface MarketOrder {
  panel: OrderingPanel & Pick<ManualPanelProps, 'ticker'>;
  params: MarketTradingUserParams;
  theme: ThemeData;
  str: Str;
  checkCost?: CostCheck;
}

/**
 * Places a market order if `checkCost` allows the order. Emits whether an order was created. Throws
 * the message of the first input that is invalid.
 */
export const createMarketOrder = ({
  panel,
  params,
  theme,
  str,
  checkCost = CheckMarketTradingCost,
}: MarketOrder): Observable<boolean> => {
  const request = MarketTradingProcessor.getCreateOrderRequest(params, str);
  const { symbol, ticker, tradeAPI } = panel;
  const { side, quantity, tradeType, orderType } = params;
  return withProgress(() =>
    checkCost(symbol, ticker.latest, side, tradeAPI, quantity, tradeType, theme, str).pipe(
      concatMap((mayTrade) =>
        mayTrade ? createManualOrder({ panel, request, orderType, theme, str }) : of(false),
      ),
    ),
  );
};
