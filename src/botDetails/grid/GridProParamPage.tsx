/*
 * Shows the parameters of a grid bot with the fee rates of its pair. The bot, ticker and symbol
 * come from the environment that the details page shares, and the API is chosen by the bot.
 * Futures grids take their fee from a processor hook and other grids from a page query, but both
 * end in the same form: a maker and a taker rate, or undefined while unknown.
 */
import { GridParamComponent, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import {
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderType,
  type FeeRates,
  type TradeAPIImpl,
  toSymbol,
} from '@kestrelvane/trade_lib';
import { GridFutureProcessor } from '@kestrelvane/trade_processors';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { map, type Observable } from 'rxjs';
import { usePageQuery } from '../../navigation/usePageQuery';
import { useBotApi } from '../useBotApi';
import type { OrderDetailRouteParams } from './OrderDetailRouteParams';
import { useOrderDetailEnv } from './orderDetailEnv';

/**
 * Fetches the trading fees of a pair. The operator's exchange has separate maker and taker rates;
 * the others have one rate for both.
 */
const queryFeeRates = (api: TradeAPIImpl, base: string, quote: string): Observable<FeeRates> =>
  api.market === ExchangeID.QUILMOV2
    ? api.queryQuilmoFeeRate(base, quote)
    : api.queryExchangeFeeRate(api.market, toSymbol(base, quote)).pipe(
        map(Number),
        map((rate) => ({ makerFeeRate: rate, takerFeeRate: rate })),
      );

/**
 * Calls both sources on each render, because hooks can't be skipped. The one that doesn't apply
 * gets undefined in place of its API or request.
 */
const useFeeRates = (api: TradeAPIImpl, order: ExchangeOrder) => {
  const { exchange, key_id, base, quote, orderType } = order;
  const isFuture = orderType === ExchangeOrderType.gridFuture;
  // Futures grids show the same fee rate here as in the form that creates them.
  const [futureFee] = GridFutureProcessor.useFee(isFuture ? api : undefined);
  // The key includes `key_id`, so the rates of one key are not shown for another.
  const feeRates = usePageQuery(
    [exchange, key_id, base, quote].join(),
    isFuture ? undefined : () => queryFeeRates(api, base, quote),
    { name: 'useFeeRates' },
  );
  if (!isFuture) return feeRates;
  // The next line tests `futureFee` and not `rate`, because an undefined fee becomes NaN here,
  // which must not reach the page.
  const rate = Number(futureFee);
  return futureFee ? { makerFeeRate: rate, takerFeeRate: rate } : undefined;
};

export const GridProParamPage = () => {
  const $st = useStr();
  const themeData = useTheme();
  const { fromCopyTrade } = useRouteParams<OrderDetailRouteParams>();
  const { orderInfo, ticker, symbolInfo } = useOrderDetailEnv();
  const api = useBotApi(orderInfo);
  // `useFeeRates` is a hook although it is called within the JSX, so no early return may come
  // before this one.
  return (
    <GridParamComponent
      $st={$st}
      themeData={themeData}
      gridOrderInfo={orderInfo}
      symbolInfo={symbolInfo}
      feeRate={useFeeRates(api, orderInfo)}
      ticker={ticker}
      tradeApi={api}
      fromCopyTrade={fromCopyTrade}
    />
  );
};
