import type { CreateOrderRequest, ExchangeSymbol, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { act } from '@testing-library/react';
import type { ReactNode } from 'react';
import { of, Subject } from 'rxjs';
import { $st } from '../../../__fixtures__/formHands';
import { renderInTheme, lightTheme as theme } from '../../../__fixtures__/renderInTheme';
import { StackBottomSheet } from '../../../kit/sheets/StackBottomSheet';
import type { BaseTradingProps, CopiedOrder } from '../../create/BaseTradingProps';

const pairOf = (base: string): ExchangeSymbol => ({
  symbol: `${base}_USDT`,
  base,
  quote: 'USDT',
  baseDisplay: `${base}*`,
  isLeverage: false,
  isSpot: true,
  precision: 2,
  amount: 5,
  marketOrderEnable: true,
});

type LeverageConfig = Record<string, { leverage_ratios: number[] }>;

/** Opens the form of a grid with leverage at a price of 100, for a user with 2 BTC and 1000 USDT. */
export const openLeveragedForm = async (
  draw: (common: Omit<BaseTradingProps, 'orderType'>) => ReactNode,
  copied?: CopiedOrder,
) => {
  const sent: CreateOrderRequest[] = [];
  const leverages = new Subject<LeverageConfig>();
  const tradeAPI = {
    market: 'other',
    getSymbol: () => undefined,
    queryExchangeFeeRate: () => of(0.001),
    requestSwapFee: () => of({ taker: 0.0004 }),
    checkGridOrderCanCreate: () =>
      of({ result: true, min_base_investment: 0.1, min_quote_investment: 10 }),
    queryDeptAvaliable: () => of({ amount: '5000' }),
    queryLeverageTradeInfo: () =>
      of({ base_debt_rate: 0.0002, quote_debt_rate: 0.0001, liquidation_bar: 1.1 }),
    queryLeverageSupportedConfig: () => leverages,
    queryFutureFundingRate: () => of({ funding_rate: '0.0001', time: 0 }),
    createOrderObservable: (request: CreateOrderRequest) => {
      sent.push(request);
      return of({ orderId: '1' });
    },
  } as unknown as TradeAPIImpl;
  const form = (base: string) => (
    <StackBottomSheet>
      {draw({
        themeData: theme,
        $st,
        market: 'other',
        symbol: pairOf(base),
        ticker: { latest: 100 } as never,
        balance: { baseTotalBalance: 2, baseAvailable: 2, quoteAvailable: 1000, usdtAvailable: 0 },
        tradeAPI,
        prepareCreateOrder: () => of(true),
        exchangeOrder: copied,
      })}
    </StackBottomSheet>
  );
  const { rerender } = renderInTheme(form('BTC'));
  await act(async () => {});
  return {
    sent,
    choosePair: (base: string) => act(async () => rerender(form(base))),
    offerLeverages: (...leverage_ratios: number[]) =>
      act(async () => leverages.next({ BTC_USDT: { leverage_ratios } })),
  };
};
