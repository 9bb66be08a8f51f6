/*
 * Computes the live values of a bot's card from its order and the tickers. The pair's data goes
 * into `cutPrice`, the cut prices go into `revalue` together with the last valuation, and the
 * resulting figures are spread into the returned props. The returned order and coin prices come
 * from that valuation, while `tickerLatest` and `swapTicker` follow the current props.
 */
import { ExchangeID } from '@kestrelvane/trade_lib';
import { useCallback, useMemo, useState } from 'react';
import { isQuilmoProduct } from '../../kit/host/isQuilmoProduct';
import { arbitrageOf } from '../types/arbitrageOf';
import type { OrderCardProps } from './OrderCardProps';
import type { OrderProfitProps } from './OrderProfitProps';
import { cutPrice, firstValuation, revalue } from './orderValuation';
import { useMarketSymbol } from './useMarketSymbol';

export const useOrderValuation = ({
  exchangeOrder,
  ticker,
  swapTicker,
  basesTicker,
  isFocused,
  visibleItem,
  onSymbolKLine,
}: OrderCardProps): OrderProfitProps & { visible: boolean } => {
  const { id, exchange, base, quote } = exchangeOrder;
  const arbitrage = arbitrageOf(exchangeOrder);
  const symbolInfo = useMarketSymbol(exchange || ExchangeID.QUILMOV2, base, quote);
  // Hooks must run in the same order on each render, so this one gets an undefined market instead
  // of being skipped. It then requests nothing.
  const swapSymbolInfo = useMarketSymbol(
    isQuilmoProduct() ? arbitrage?.swapExchange : undefined,
    arbitrage?.swapBase,
    arbitrage?.swapQuote,
  );
  const tickerLatest = cutPrice(ticker, symbolInfo);
  const cutSwapTicker = useMemo(
    () => swapTicker && { ...swapTicker, latest: Number(cutPrice(swapTicker, swapSymbolInfo)) },
    [swapTicker, swapSymbolInfo],
  );

  const visible = isFocused && (visibleItem ?? []).some((item) => item.id === id);
  // `||` also turns 0 and NaN into undefined, so a price of 0 counts as missing.
  const prices = {
    price: Number(tickerLatest) || undefined,
    swapPrice: cutSwapTicker?.latest || undefined,
    coins: basesTicker,
  };
  const [last, setValuation] = useState(() => firstValuation(exchangeOrder, prices));
  const valuation = revalue(last, exchangeOrder, prices, visible);
  // Setting state while rendering makes React render again at once. The check compares identities,
  // so `revalue` must return `last` itself when nothing has changed, or the rendering would never
  // settle.
  if (valuation !== last) setValuation(valuation);

  const gotoKline = useCallback(
    () => onSymbolKLine?.(exchange, base, quote, symbolInfo),
    [onSymbolKLine, exchange, base, quote, symbolInfo],
  );
  const { order, figures, isPriced } = valuation;
  return {
    ...figures,
    isPriced,
    exchangeOrder: order,
    accumulatedFee: arbitrageOf(order)?.accumulatedFee ?? 0,
    visible,
    tickerLatest,
    swapTicker: cutSwapTicker,
    basesTicker: valuation.prices.coins,
    symbolInfo,
    swapSymbolInfo,
    gotoKline,
  };
};
