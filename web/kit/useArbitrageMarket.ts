/*
 * Joins the data of both sides of one order: the spot pair is in the order itself, the swap pair
 * in its `exchangeFSAOrder`. Symbols, tickers, balance and mark price arrive independently, so
 * callers must cope with some being absent while others are there.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { useQuery } from '@kestrelvane/trade_processors';
import { useCallback } from 'react';
import { filter } from 'rxjs';
import { useAvailableBalance } from '../../src/keys/balances/useAvailableBalance';
import { ExchangeDataProvider } from '../../src/markets/ExchangeDataProvider';
import { useTicker } from '../../src/markets/live/useTicker';
import { getQuotationWebSocket } from '../../src/markets/quotationSocket';
import { useSymbolData } from '../../src/markets/symbols/useSymbolData';

/**
 * Returns the market data of an arbitrage bot's spot and swap pairs, and the balance of its
 * account.
 */
export const useArbitrageMarket = (order: ExchangeOrder) => {
  const { exchange = '', key_id = '', base, quote, exchangeFSAOrder } = order;
  // Without `exchangeFSAOrder`, the three names are empty strings, so that the hooks below still
  // run in the same order at each render.
  const { swapExchange = '', swapBase = '', swapQuote = '' } = exchangeFSAOrder ?? {};
  const { api: tradeApi, futureApi } = ExchangeDataProvider.getExchangeDataProviderNew(
    exchange,
    key_id,
  );
  const spotSymbol = useSymbolData(exchange)?.symbolMap.get(`${base}_${quote}`);
  // Passes `undefined` until the spot symbol is found, because a hook can't be skipped. The
  // returned balance is an empty string as long as there is none.
  const balance = useAvailableBalance(
    spotSymbol && { keyInfo: { exchange, key_id }, symbol: spotSymbol, isFuture: false },
  );
  // `useCallback` keeps the function the same between renders until `futureApi` changes.
  const [swapSymbols] = useQuery(useCallback(() => futureApi.getExchangeSymbols(), [futureApi]));
  const [fsaRiskStatus] = useQuery(tradeApi.fsaRiskPlanStatus);
  const observeMarkPrice = useCallback(
    () =>
      getQuotationWebSocket()
        .getMarkPriceWebSocket()
        .getMarkPriceObservable(swapExchange, swapBase, swapQuote)
        .pipe(filter((price) => price !== undefined)),
    [swapExchange, swapBase, swapQuote],
  );
  const [markPrice] = useQuery(observeMarkPrice);

  return {
    tradeApi,
    futureApi,
    spotSymbol,
    swapSymbol: swapSymbols?.find(
      (symbol) => symbol.base === swapBase && symbol.quote === swapQuote,
    ),
    spotTicker: useTicker(exchange, base, quote),
    swapTicker: useTicker(swapExchange, swapBase, swapQuote),
    balance: balance?.quoteAvailable ?? '',
    markPrice,
    fsaRiskStatus,
  };
};
