/*
 * Opens the form of a leveraged grid with prepared answers from the trade API. All of them arrive
 * at once, except the leverages on offer, which the test sends itself through `offerLeverages`.
 */
import { act } from '@testing-library/react';
import type { ComponentType } from 'react';
import { of, Subject } from 'rxjs';
import { balanceOf, openForm, pairOf } from '../../__fixtures__/openForm';
import type { BaseTradingProps, CopiedOrder } from '../../create/BaseTradingProps';

type LeverageConfig = Record<string, { leverage_ratios: number[] }>;

/**
 * The asterisk sets the displayed name apart from the coin's code: `BTC` is displayed as `BTC*`.
 */
const leveragedPair = (base: string) => ({ ...pairOf(base), baseDisplay: `${base}*`, amount: 5 });

/** Opens the form of a grid with leverage at a price of 100, for a user with 2 BTC and 1000 USDT. */
export const openLeveragedForm = async (
  Form: ComponentType<Omit<BaseTradingProps, 'orderType'>>,
  exchangeOrder?: CopiedOrder,
) => {
  // A subject keeps nothing for late subscribers: an offer reaches only a form that is already
  // listening.
  const leverages = new Subject<LeverageConfig>();
  const { sent, change } = await openForm(Form, {
    market: 'other',
    symbol: leveragedPair('BTC'),
    balance: balanceOf(2, 1000),
    tradeAPI: {
      queryExchangeFeeRate: () => of(0.001),
      requestSwapFee: () => of({ taker: 0.0004 }),
      checkGridOrderCanCreate: () =>
        of({ result: true, min_base_investment: 0.1, min_quote_investment: 10 }),
      queryDeptAvaliable: () => of({ amount: '5000' }),
      queryLeverageTradeInfo: () =>
        of({ base_debt_rate: 0.0002, quote_debt_rate: 0.0001, liquidation_bar: 1.1 }),
      queryLeverageSupportedConfig: () => leverages,
      queryFutureFundingRate: () => of({ funding_rate: '0.0001', time: 0 }),
    },
    exchangeOrder,
  });
  return {
    sent,
    choosePair: (base: string) => change({ symbol: leveragedPair(base) }),
    // The offer is for BTC/USDT, also after `choosePair` has switched to another base coin.
    offerLeverages: (...leverage_ratios: number[]) =>
      act(async () => leverages.next({ BTC_USDT: { leverage_ratios } })),
  };
};
