/*
 * Adapts the two arbitrage forms to this app's market data. The functions at the top need nothing
 * from a form, while `useSharedProps` builds what depends on the market and the key. Both forms
 * spread these props after their own, so a shared prop wins over one of the same name.
 */
import {
  type BaseTradingProps,
  CM_FSArbitraging,
  FSArbitraging,
} from '@kestrelvane/quilmo_trade_ui';
import { createFutureAPI } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { map } from 'rxjs';
import { ExchangeDataProvider } from '../../src/markets/ExchangeDataProvider';
import { getQuotationWebSocket } from '../../src/markets/quotationSocket';
import { loadSymbols } from '../../src/markets/symbols/loadSymbols';
import { toSymbolData } from '../../src/markets/symbols/toSymbolData';
import { useBotListHost } from '../../src/trade/useBotListHost';

/**
 * Called on each fetch, so that the provider is looked up only when symbols are needed.
 */
const operatorProvider = () => ExchangeDataProvider.getFakeProvider('quilmo.v2');
const fetchSpotSymbolData = () =>
  loadSymbols(operatorProvider(), { isFuture: false }).pipe(map(toSymbolData));
/**
 * Swap symbols come from the future API instead of `loadSymbols`, but pass through the same
 * `toSymbolData` as the spot symbols.
 */
const fetchSwapSymbolData = () =>
  operatorProvider().futureApi.getExchangeSymbols().pipe(map(toSymbolData));

const fetchTicker = (exchange: string, base: string, quote: string) =>
  getQuotationWebSocket().getTickerWebSocket().getTickerObservableByPair(exchange, base, quote);

/** What a form of the kit's page gets from the page. */
export interface FormProps extends Omit<BaseTradingProps, 'orderType'> {
  keyId: string;
}

/** Returns the props that both arbitrage forms need from the app that embeds them. */
const useSharedProps = ({ market, keyId }: FormProps) => {
  const provider = ExchangeDataProvider.getExchangeDataProviderNew(market, keyId);
  const { fetchOrderBooks, tradeBalanceObserve } = useBotListHost(provider);
  // Keeps the same object until a dependency changes, so the forms don't get new functions and a
  // new API on each render. This works only as long as `useBotListHost` returns stable functions.
  return useMemo(
    () => ({
      fetchOrderBooks,
      fetchSpotSymbolData,
      // Narrows each list of balances to the requested coins: for BTC and USDT, rows of BTC, ETH
      // and USDT become two. A coin without a row is simply absent, not zero.
      fetchBalance: (coins: readonly string[]) =>
        tradeBalanceObserve().pipe(
          map((rows) => rows.filter(({ currency }) => coins.includes(currency))),
        ),
      futureAPI: createFutureAPI({ exchange: market, key_id: keyId, swap_key_id: 'swap' }),
    }),
    [fetchOrderBooks, tradeBalanceObserve, market, keyId],
  );
};

/**
 * Takes the pair and the balance apart: this form gets `quoteAvailable` alone, whereas the
 * coin-margined form below receives `balance` as the page passed it.
 */
export const ArbitrageForm = (form: FormProps) => (
  <FSArbitraging
    {...form}
    {...useSharedProps(form)}
    base={form.symbol.base}
    quote={form.symbol.quote}
    balance={form.balance.quoteAvailable}
    fetchTicker={fetchTicker}
    fetchSwapSymbolData={fetchSwapSymbolData}
  />
);

export const CoinMarginedForm = (form: FormProps) => (
  <CM_FSArbitraging {...form} {...useSharedProps(form)} />
);
