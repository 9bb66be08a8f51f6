import type { CreateOrderRequest, ExchangeSymbol, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { from, type Observable, of } from 'rxjs';
import { afterEach, expect, test, vi } from 'vitest';
import { $st, field, press, type } from '../../../__fixtures__/formHands';
import { renderInTheme, lightTheme as theme } from '../../../__fixtures__/renderInTheme';
import { StackBottomSheet } from '../../../kit/sheets/StackBottomSheet';
import type { CopiedOrder } from '../../create/BaseTradingProps';
import { GridTradingClassic } from './GridTradingClassic';

vi.mock(
  '../../../kit/sheets/BottomSheet',
  () => import('../../../kit/sheets/__fixtures__/BottomSheet'),
);
vi.mock('../../../kit/host/LocalStorageTool', async (importOriginal) => ({
  ...(await importOriginal<typeof import('../../../kit/host/LocalStorageTool')>()),
  LocalStorageTool: {
    get: (key: string) => from(Promise.resolve(stored.get(key))),
    set: (key: string, text: string) => stored.set(key, text),
  },
}));

const stored = new Map<string, string>();
afterEach(() => stored.clear());

const pairOf = (base: string): ExchangeSymbol => ({
  symbol: `${base}_USDT`,
  base,
  quote: 'USDT',
  baseDisplay: base,
  isLeverage: false,
  isSpot: true,
  precision: 2,
  amount: 5,
  marketOrderEnable: true,
});

const sent: CreateOrderRequest[] = [];

const tradeAPI = {
  getSymbol: (base: string) => (base === 'MBTC' ? pairOf(base) : undefined),
  requireAIStrategyWithSymbol: () =>
    of({ high: 30000, low: 20000, grid_count: 10, annualized: -0.2 }),
  queryExchangeFeeRate: () => of(0.001),
  checkGridOrderCanCreate: () => of({ result: true, min_quote_investment: 50 }),
  queryTradeLimit: () => of({ amount: { min: '0.001', max: null }, cost: { min: '5', max: null } }),
  createOrderObservable: (request: CreateOrderRequest): Observable<unknown> => {
    sent.push(request);
    return of({ orderId: '1' });
  },
} as unknown as TradeAPIImpl;

interface FormProps {
  base?: string;
  copied?: CopiedOrder;
  quoteAvailable?: number;
}

const Form = ({ base = 'BTC', copied, quoteAvailable = 9000 }: FormProps) => (
  <StackBottomSheet>
    <GridTradingClassic
      themeData={theme}
      $st={$st}
      market="okex"
      symbol={pairOf(base)}
      ticker={{ latest: 25000 } as never}
      balance={{
        baseTotalBalance: 1,
        baseAvailable: 1,
        quoteAvailable,
        usdtAvailable: quoteAvailable,
      }}
      tradeAPI={tradeAPI}
      orderType="grid_v3"
      maxCount={150}
      prepareCreateOrder={() => of(true)}
      exchangeOrder={copied}
    />
  </StackBottomSheet>
);

const open = async (copied?: CopiedOrder) => {
  sent.length = 0;
  const { rerender } = renderInTheme(<Form copied={copied} />);
  await act(async () => {});
  return (base: string) => act(async () => rerender(<Form base={base} copied={copied} />));
};

const INVESTMENT = /^trade_(total_investment|grid_per_volume) /;
const investment = () => field(INVESTMENT);

/** Lower price, upper price, count and investment. */
const figures = () =>
  [/^trade_lower_price/, /^trade_upper_price/, /^trade_grid_count/]
    .map((name) => field(name).value)
    .concat(investment().value);

test('the AI invests the least until the user says how much', async () => {
  const choosePair = await open();
  expect(investment().value).toBe('50');
  await type(INVESTMENT, '70');
  await choosePair('BTC');
  expect(investment().value).toBe('70');
  await choosePair('ETH');
  expect(investment().value).toBe('50');
  await press('trade_copy_params_to_manual');
  expect(figures()).toEqual(['20000', '30000', '10', '']);
});

test('what the AI proposes can be changed by hand, for one pair', async () => {
  const choosePair = await open();
  await press('trade_copy_params_to_manual');
  await type(INVESTMENT, '400');
  expect(figures()).toEqual(['20000', '30000', '10', '400']);
  await choosePair('ETH');
  expect(figures()).toEqual(['', '', '', '']);
});

test('the end of the slider is all that there is, also after the balance has changed', async () => {
  const { rerender } = renderInTheme(<Form />);
  await act(async () => {});
  const slideToEnd = () =>
    act(
      async () =>
        void fireEvent.keyDown(screen.getAllByRole('slider')[0] as Element, { key: 'End' }),
    );
  for (const isManual of [false, true]) {
    if (isManual) await press('trade_copy_params_to_manual');
    await slideToEnd();
    expect(investment().value).toBe('9000');
    await act(async () => rerender(<Form quoteAvailable={8000} />));
    expect(investment().value).toBe('9000');
    await slideToEnd();
    expect(investment().value).toBe('8000');
    await act(async () => rerender(<Form />));
  }
});

test('a copied bot fills the form, all but the investment', async () => {
  await open({
    id: 'b7',
    exchangeGridV3Order: {
      high: 0.0000012,
      low: 0.0000005,
      number: 12,
      gridType: 'geometric',
      condition: 9,
      isConditionAndNotTriggered: false,
    },
  });
  await press('list_unfold');
  expect(figures()).toEqual(['0.0000005', '0.0000012', '12', '']);
  expect(field(/^trade_conditional/).value).toBe('');
  const [geometric] = screen.getAllByRole('radio', { name: 'grid_geometric_interval' });
  expect(geometric?.getAttribute('aria-checked')).toBe('true');
});

test('the next bot gets the grid type of the last, after a restart too', async () => {
  const geometric = () => screen.getAllByRole('radio', { name: 'grid_geometric_interval' })[0];
  await open();
  await press('trade_copy_params_to_manual');
  await press('list_unfold');
  await act(async () => void fireEvent.click(geometric() as Element));
  cleanup();
  await open();
  await press('trade_copy_params_to_manual');
  expect(geometric()?.getAttribute('aria-checked')).toBe('true');
});

test('a copied bot of both coins takes no sum of money for the quantity of its grids', async () => {
  const { rerender } = renderInTheme(<Form />);
  await press('trade_copy_params_to_manual');
  await type(INVESTMENT, '400');
  const grid = { high: 30000, low: 20000, number: 12, gridType: 'arithmetic' } as const;
  const copied = { id: 'b7', exchangeGridV3Order: { ...grid, initBaseAmount: 1 } };
  await act(async () => rerender(<Form copied={copied} />));
  expect(figures()).toEqual(['20000', '30000', '12', '']);
});

test('investing both coins asks for the quantity of one grid', async () => {
  await open();
  await press('trade_copy_params_to_manual');
  await type(INVESTMENT, '400');
  await press('list_unfold');
  await press('grid_invest_both_base_quote');
  expect(investment().value).toBe('');
  await type(INVESTMENT, '0.9');
  expect(screen.getByText('trade_grid_balance_not_enough:')).toBeTruthy();
  await press('trade_create');
  expect(await screen.findByText('trade_error_balance_not_enough')).toBeTruthy();
});

test.each([
  { invest: '2999.99', choice: 'use_quote_instead MBTC', base: 'MBTC', bottom: '20' },
  { invest: '2999.99', choice: 'still_use_quote BTC', base: 'BTC', bottom: '20000' },
  { invest: '3000', choice: undefined, base: 'BTC', bottom: '20000' },
])('a grid on BTC with $invest USDT trades $base', async ({ invest, choice, base, bottom }) => {
  await open();
  await press('trade_copy_params_to_manual');
  await type(INVESTMENT, invest);
  await press('trade_create');
  if (choice) {
    await press(choice);
    await press('trade_enter');
  }
  await press('button_ok');
  expect(sent).toMatchObject([{ gridProParam: { base, bottom, quote_total_investment: invest } }]);
  expect(figures()).toEqual(['', '', '', '']);
});
