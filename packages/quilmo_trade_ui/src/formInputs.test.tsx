/*
 * Checks that figures typed into a form are gone once the form gets another pair. Each row of the
 * table opens one form over a stubbed API, presses a tab if the row names one, fills the text
 * boxes with 2 and then changes the symbol.
 */
import { fireEvent, screen } from '@testing-library/react';
import { act, type ComponentType } from 'react';
import { NEVER, of } from 'rxjs';
import { expect, test } from 'vitest';
import { fieldValues, press } from './__fixtures__/formHands';
import { openForm, pairOf } from './bots/__fixtures__/openForm';
import type { BaseTradingProps } from './bots/create/BaseTradingProps';
import { DCATrading } from './bots/dca/form/DCATrading';
import { SeparateTrading } from './bots/ladder/form/SeparateTrading';
import { SmartTrading } from './bots/smartTrade/form/SmartTrading';
import { SLTrading } from './bots/stopLimit/form/SLTrading';
import { TrailingBuySell } from './bots/trailing/form/TrailingBuySell';
import { TTPTrading } from './bots/trailing/form/TTPTrading';
import { TWAPTrading } from './bots/twap/form/TWAPTrading';
import { MarketTrading } from './manual/sides/MarketTrading';
import { StopLimitTrading } from './manual/sides/StopLimitTrading';

/**
 * The pair's details arrive at once on subscription, while the limits and the depth stay pending
 * for the whole test, so neither can put figures into a field.
 */
const tradeAPI = {
  getSymbolInfoObservable: (base: string, quote: string) => of(pairOf(base, quote)),
  queryAipLimit: () => NEVER,
  getDepthDataObservable: () => NEVER,
};

interface Form {
  Form: ComponentType<never>;
  props?: object;
  /** The tab of the form to open first. */
  tab?: string;
}

test.each<[string, Form]>([
  ['a DCA bot', { Form: DCATrading }],
  ['a TWAP bot', { Form: TWAPTrading }],
  ['a smart trade', { Form: SmartTrading }],
  ['a smart trade at the market price', { Form: SmartTrading, tab: 'smart_trading_switch_market' }],
  ['a trailing bot', { Form: TrailingBuySell, props: { side: 'buy' } }],
  ['a trailing stop', { Form: TTPTrading, props: { TTPType: 'both' } }],
  ['a stop-limit bot', { Form: SLTrading }],
  ['a stop-limit order', { Form: StopLimitTrading }],
  ['a market order', { Form: MarketTrading }],
  ['a ladder', { Form: SeparateTrading, props: { side: 'buy' } }],
])('the form for %s keeps no figures for another pair', async (_name, { Form, props, tab }) => {
  const { change } = await openForm(Form as ComponentType<BaseTradingProps>, {
    tradeAPI,
    ...props,
  });
  if (tab) await press(tab);
  for (const field of screen.getAllByRole('textbox')) {
    await act(async () => void fireEvent.change(field, { target: { value: '2' } }));
  }
  // Shows that the typing took effect; without it, a form that ignored the input would pass the
  // last check as well.
  expect(fieldValues()).toContain('2');
  await change({ symbol: pairOf('BTC') });
  // Empty strings are falsy and drop out, so an empty list means that no field still holds a
  // value.
  expect(fieldValues().filter(Boolean)).toEqual([]);
});
