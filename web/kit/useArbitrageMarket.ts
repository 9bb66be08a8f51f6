import type { ExchangeOrder, ExchangeSymbol, FSARiskPlanStatus } from '@kestrelvane/trade_lib';
import type { MarkPrice } from '@kestrelvane/trade_processors';
import { useEffect, useState } from 'react';
import { useAvailableBalance } from '../../src/keys/useAvailableBalance';
import { ExchangeDataProvider } from '../../src/markets/ExchangeDataProvider';
import { useTicker } from '../../src/markets/live/useTicker';
import { getQuotationWebSocket } from '../../src/markets/quotationSocket';
import { useSymbolData } from '../../src/markets/symbols/useSymbolData';

/** What a host app knows of the two markets of an arbitrage bot, and of its owner's account. */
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
    const query = futureApi
      .getExchangeSymbols()
      .subscribe((symbols) =>
        setSwapSymbol(
          symbols.find(({ base: coin, quote: unit }) => coin === swapBase && unit === swapQuote),
        ),
      );
    return () => query.unsubscribe();
  }, [futureApi, swapBase, swapQuote]);
  const balance = useAvailableBalance(
    spotSymbol && { keyInfo: { exchange, key_id }, symbol: spotSymbol, isFuture: false },
  );

  const [markPrice, setMarkPrice] = useState<MarkPrice>();
  useEffect(() => {
    const prices = getQuotationWebSocket()
      .getMarkPriceWebSocket()
      .getMarkPriceObservable(swapExchange, swapBase, swapQuote)
      .subscribe((price) => price && setMarkPrice(price));
    return () => prices.unsubscribe();
  }, [swapExchange, swapBase, swapQuote]);

  const [fsaRiskStatus, setRiskStatus] = useState<FSARiskPlanStatus>();
  useEffect(() => {
    const query = tradeApi.fsaRiskPlanStatus().subscribe({ next: setRiskStatus, error: () => {} });
    return () => query.unsubscribe();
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
