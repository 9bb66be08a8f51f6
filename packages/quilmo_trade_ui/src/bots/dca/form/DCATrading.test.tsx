/*
 * Runs the whole DCA form against a fake trade API and checks the requests that it would send. The
 * fixture opens the form and collects the requests in `sent`; the tests type, press and read the
 * fields as a user does. The balance of 10100 USDT is chosen for the weekly check: at the default
 * interval of 10 minutes there are 1008 purchases a week, so 10 USDT each is affordable and 11 is
 * not.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { act, screen } from '@testing-library/react';
import { NEVER, of, Subject } from 'rxjs';
import { expect, test } from 'vitest';
import { fieldValues, press, type } from '../../../__fixtures__/formHands';
import { balanceOf, openForm, pairOf } from '../../__fixtures__/openForm';
import type { CopiedOrder } from '../../create/BaseTradingProps';
import { DCATrading } from './DCATrading';

/**
 * Entries of `tradeAPI` are spread last, so a test can replace a single answer and keep the
 * others.
 */
const open = (tradeAPI: object = {}, exchangeOrder?: CopiedOrder) =>
  openForm(DCATrading, {
    orderType: 'aip',
    symbol: pairOf('ETH', 'BTC'),
    balance: balanceOf(1, 10100),
    exchangeOrder,
    tradeAPI: {
      getSymbolInfoObservable: (base: string, quote: string) => of(pairOf(base, quote)),
      // This minimum has more decimals than the pair. It is rounded up, so the label shows 10 and
      // an investment of 9.99 is refused.
      queryAipLimit: () => of({ cost: { min: 9.991 } }),
      ...tradeAPI,
    },
  });

const selectedInterval = () => screen.queryByRole('radio', { checked: true })?.textContent;

test('the coin of any pair is bought for USDT, and the form is empty afterwards', async () => {
  const { sent, change } = await open();
  // The comma counts as a decimal separator. A week costs 1008 × 10.01 = 10090.08 at 10 minutes,
  // and 168 × 10.01 = 1681.68 at one hour.
  await type(/^dca_investment_per_time\(trade_invest_range_min 10 USDT\)/, '10,01');
  screen.getByText('10090.08 USDT');
  await press('1strateg_Hour');
  screen.getByText('1681.68 USDT');
  await press('trade_create');
  expect(sent).toEqual([
    {
      aipParam: { type: 'aip', base: 'ETH', quote: 'USDT', per_volume: 10.01, interval: 3600 },
      note: undefined,
    },
  ]);
  expect([selectedInterval(), ...fieldValues()]).toEqual(['10strateg_Min', '']);

  // USDT can't be bought for USDT, so the form turns to BTC for this pair.
  await change({ symbol: pairOf('USDT', 'EUR') });
  await type(/^dca/, '10');
  await press('trade_create');
  expect(sent[1]?.aipParam).toMatchObject({ base: 'BTC', quote: 'USDT' });
});

test.each([
  ['', 'aip_investment_per_volume_null'],
  ['9.99', 'aip_per_volume_small_than_min_cost'],
  ['11', 'aip_balance_not_enough_to_spend_a_week'],
])('an investment of %j shows an error, and the input stays', async (invest, message) => {
  const { sent } = await open();
  await type(/^dca/, invest);
  // The form shows the error of a filled field at once, and that of an empty field only after a
  // press on the button.
  expect(screen.queryAllByText(message)).toHaveLength(invest ? 1 : 0);
  await press('trade_create');
  // A filled field now has its note and the toast, an empty one only the toast.
  expect(screen.getAllByText(message)).toHaveLength(invest ? 2 : 1);
  expect([sent, fieldValues()]).toEqual([[], [invest]]);
});

test('a second press sends nothing while the first request is pending', async () => {
  const sent: unknown[] = [];
  const createOrderObservable = (request: unknown) => {
    sent.push(request);
    // The request never ends, so the single-run guard stays busy for the second press.
    return NEVER;
  };
  await open({ createOrderObservable });
  await type(/^dca/, '10');
  await press('trade_create');
  await press('trade_create');
  expect(sent).toHaveLength(1);
});

test('an amount that was typed before the pair was loaded is cut to the decimals of the pair', async () => {
  const pair = new Subject<ExchangeSymbol>();
  const { sent } = await open({ getSymbolInfoObservable: () => pair });
  await type(/^dca/, '10.25');
  await press('trade_create');
  await screen.findByText('trade_error_get_symbol_failed');
  await act(async () => pair.next({ ...pairOf('ETH'), precision: 1 }));
  // The second decimal is cut off and not rounded up: 10.25 becomes 10.2.
  expect(fieldValues()).toEqual(['10.2']);
  // At the default interval a week would cost 1008 × 10.2 = 10281.6 USDT, more than the balance.
  // Daily purchases cost only 71.4.
  await press('1strateg_Day');
  await press('trade_create');
  expect(sent[0]?.aipParam?.per_volume).toBe(10.2);
});

test('a copied bot keeps an interval that the form does not offer', async () => {
  const { sent } = await open(
    {},
    { id: 'b1', exchangeAIPOrder: { perVolume: 12, interval: 7200 } },
  );
  // None of the offered intervals is 7200 seconds, so no radio button is checked.
  expect([selectedInterval(), ...fieldValues()]).toEqual([undefined, '12']);
  await press('trade_create');
  expect(sent).toMatchObject([{ aipParam: { interval: 7200 }, copyFrom: 'b1' }]);
});
