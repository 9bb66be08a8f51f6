import type { ExchangeOrder, ExchangeSymbol, FSARiskPlanStatus } from '@kestrelvane/trade_lib';
import type { MarkPrice } from '@kestrelvane/trade_processors';
import { useEffect, useState } from 'react';
import { useAvailableBalance } from '../../src/keys/useAvailableBalance';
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
  const { swapExchange = '', swapBase = '', swapQuote = '' } = exchangeFSAOrder ?? {};
  const { api: tradeApi, futureApi } = ExchangeDataProvider.getExchangeDataProviderNew(
    exchange,
    key_id,
  );
  const spotSymbol = useSymbolData(exchange)?.symbolMap.get(`${base}_${quote}`);
  const [swapSymbol, setSwapSymbol] = useState<ExchangeSymbol>();
  useEffect(() => {
    const subscription = futureApi
      .getExchangeSymbols()
      .subscribe((symbols) =>
        setSwapSymbol(
          symbols.find(({ base: coin, quote: unit }) => coin === swapBase && unit === swapQuote),
        ),
      );
    return () => subscription.unsubscribe();
  }, [futureApi, swapBase, swapQuote]);
  const balance = useAvailableBalance(
    spotSymbol && { keyInfo: { exchange, key_id }, symbol: spotSymbol, isFuture: false },
  );

  const [markPrice, setMarkPrice] = useState<MarkPrice>();
  useEffect(() => {
    const subscription = getQuotationWebSocket()
      .getMarkPriceWebSocket()
      .getMarkPriceObservable(swapExchange, swapBase, swapQuote)
      .subscribe((price) => {
        if (price) setMarkPrice(price);
      });
    return () => subscription.unsubscribe();
  }, [swapExchange, swapBase, swapQuote]);

  const [fsaRiskStatus, setRiskStatus] = useState<FSARiskPlanStatus>();
  useEffect(() => {
    const subscription = tradeApi
      .fsaRiskPlanStatus()
      .subscribe({ next: setRiskStatus, error: () => {} });
    return () => subscription.unsubscribe();
  }, [tradeApi]);

  return {
    tradeApi,
    futureApi,
    spotSymbol,
    swapSymbol,
    spotTicker: useTicker(exchange, base, quote),
    swapTicker: useTicker(swapExchange, swapBase, swapQuote),
    balance: balance?.quoteAvailable ?? '',
    markPrice,
    fsaRiskStatus,
  };
};
