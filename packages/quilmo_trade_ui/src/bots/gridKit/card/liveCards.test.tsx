/*
 * Tests the figures on bot cards as prices, visibility and bot status change, from the profit
 * calculation up to the summary and the retry view. Most tests wrap a card that prints its figures
 * as plain text, then feed it new tickers and compare the whole text. A render counter, reset
 * before each test, shows which updates reach the card. The list of pairs is mocked, because it
 * decides to how many decimals a price is cut.
 */
import {
  type ExchangeOrder,
  getTradeDependencyInstance,
  type Ticker,
} from '@kestrelvane/trade_lib';
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { of, Subject, throwError } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { renderInTheme } from '../../../__fixtures__/renderInTheme';
import type { OrderCardProps } from '../../card/OrderCardProps';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { RenderBorderContainer } from '../../card/RenderBorderContainer';
import { RetryViewHOC } from '../../card/RetryViewHOC';
import { btcPair, gridBot, short } from '../__fixtures__/gridBot';
import { GridProfitInfo } from './GridProfitInfo';

const tickerAt = (latest: number): Ticker => ({
  symbol: 'BTC/USDT',
  base: 'BTC',
  quote: 'USDT',
  latest,
  prev24HPrice: 0,
  high: 0,
  low: 0,
  baseVol: 0,
  quoteVol: 0,
});

let renderCount = 0;
/**
 * Prints price, grid profit and total profit in that order, separated by spaces, so that one
 * string comparison checks all three. The counter goes up on each call, which makes needless
 * renders visible.
 */
const figures = ({ tickerLatest, profit, totalProfit }: WrappedCardProps): ReactNode => {
  renderCount += 1;
  return `${tickerLatest ?? '--'} ${profit} ${totalProfit}`;
};
const Card = orderProfitWrapped(figures);

beforeEach(() => {
  renderCount = 0;
  // The mock answers synchronously, so the pair's price precision is there without waiting.
  vi.spyOn(getTradeDependencyInstance(), 'getMarketSymbolAsync').mockReturnValue(of([btcPair]));
});

/**
 * Each update starts again from the defaults and doesn't keep the props of earlier calls. An
 * update without a ticker therefore takes the price away, and one without `visibleItem` makes the
 * card visible again.
 */
const show = (order: ExchangeOrder, first: Partial<OrderCardProps> = {}) => {
  const card = (props: Partial<OrderCardProps>) => (
    <Card exchangeOrder={order} isFocused visibleItem={[order]} {...props} />
  );
  const { container, rerender } = render(card(first));
  return {
    text: () => container.textContent,
    update: (props: Partial<OrderCardProps>) => rerender(card(props)),
  };
};

test("calculates a bot's profit exactly, for the first price and for each later one", () => {
  // The third decimal shows that prices are cut and not rounded: 26,543.219 becomes 26543.21,
  // where rounding would give 26543.22.
  const ticker = tickerAt(26543.219);
  const card = show(gridBot('grid_v3'));
  // The grid profit is 8.4312 less fees of 0.3125. The total profit is 0 until there is a price.
  expect(card.text()).toBe('-- 8.1187 0');
  // The total profit is the value of 0.0231 BTC at 26,543.21, plus 655.4321 USDT, less the
  // investment of 1,250.75 USDT.
  card.update({ ticker });
  expect(card.text()).toBe('26543.21 8.1187 17.830251');
  card.update({ ticker: tickerAt(26000) });
  expect(card.text()).toBe('26000.00 8.1187 5.2821');
  // Other screens use the same ticker object, which must not change.
  expect(ticker.latest).toBe(26543.219);
});

test('renders a card only when its own figures change, and calculates none for hidden cards', () => {
  const card = show(gridBot('grid_v3'));
  card.update({ ticker: tickerAt(26000) });
  const before = renderCount;
  // Cut to two decimals, 26,000.004 is still 26000.00, so nothing on the card differs. The new
  // list of visible bots, with a fresh object for the same bot, must not cause a render either.
  card.update({ ticker: tickerAt(26000.004), visibleItem: [gridBot('grid_v3'), gridBot('ig')] });
  card.update({ ticker: tickerAt(26000), visibleItem: [] });
  expect(renderCount).toBe(before);

  // A hidden card still shows the new price, but its total profit stays at the value for 26,000.
  card.update({ ticker: tickerAt(27000), visibleItem: [] });
  expect(card.text()).toBe('27000.00 8.1187 5.2821');
  // Losing focus stops the calculation just as being hidden does, even though the bot is in the
  // visible list again.
  card.update({ ticker: tickerAt(27000), isFocused: false });
  expect(card.text()).toBe('27000.00 8.1187 5.2821');
  // Visible and focused again, the card catches up: 0.0231 × 27,000 + 655.4321 − 1,250.75 =
  // 28.3821.
  card.update({ ticker: tickerAt(27000) });
  expect(card.text()).toBe('27000.00 8.1187 28.3821');
});

test('shows the profit on a new card at once, before the list reports the card as visible', () => {
  const card = show(gridBot('grid_v3'), { ticker: tickerAt(26000), visibleItem: [] });
  expect(card.text()).toBe('26000.00 8.1187 5.2821');
  renderCount = 0;
  show(gridBot('grid_v3'), { ticker: tickerAt(26000), visibleItem: [] });
  // The first card has already loaded the list of pairs, so the second card renders only once.
  expect(renderCount).toBe(1);
});

test('all cards of a market share one list of its pairs, which is requested until it arrives', async () => {
  vi.useFakeTimers();
  // Only the first request fails; later ones fall back to the list set in `beforeEach`. Clearing
  // the spy first keeps the final call count limited to this test.
  const ask = vi
    .spyOn(getTradeDependencyInstance(), 'getMarketSymbolAsync')
    .mockClear()
    .mockReturnValueOnce(throwError(() => 'offline'));
  const cards = ['grid_v3', 'grid_pro'].map((type) =>
    show(gridBot(type, {}, { exchange: 'okex' })),
  );
  // Until the pairs arrive, a price keeps all its decimals, and a tiny one is written out in full
  // instead of as 4e-7.
  cards[0]?.update({ ticker: tickerAt(4e-7) });
  expect(cards[0]?.text()).toContain('0.0000004 ');
  for (const card of cards) card.update({ ticker: tickerAt(26543.219) });
  expect(cards[0]?.text()).toContain('26543.219');
  // The retry comes within a second of the failure. Once it has succeeded, both cards cut the
  // price to two decimals without a new ticker.
  await act(() => vi.advanceTimersByTimeAsync(1000));
  for (const card of cards) expect(card.text()).toContain('26543.21 ');
  // One failed request and one retry serve both cards; separate requests for each card would raise
  // the count.
  expect(ask).toHaveBeenCalledTimes(2);
});

test('a bot that holds coins shows no loss before its first price', () => {
  const card = show(gridBot('aip', { invested: '200', traded: '0.01' }));
  // Valuing the coins at zero here would show a loss of the whole 200 invested. At 26,000, the
  // 0.01 coins are worth 260, which gives the profit of 60 below.
  expect(card.text()).toBe('-- 0 0');
  card.update({ ticker: tickerAt(26000) });
  expect(card.text()).toBe('26000.00 60 0');
});

test.each(['grid', 'ig'])(
  'deducts the fees from the profit of a %s also without a price',
  (type) => {
    const earned = { grid_profit: '8', profit: '8', paired_fee_in_quote: '3', base_amount: '0.01' };
    expect(show(gridBot(type, earned)).text()).toBe('-- 5.1 0');
    expect(show(gridBot(type, earned, { status: 'canceled' })).text()).toBe('-- 5.1 0');
  },
);

test('shows the profit of a grid that earns its base coin only with a price', () => {
  const Earnings = orderProfitWrapped((card) => <GridProfitInfo card={card} profitCoin="BTC" />);
  const bot = gridBot('short_grid', short);
  const card = (ticker?: Ticker) => (
    <Earnings exchangeOrder={bot} isFocused visibleItem={[bot]} ticker={ticker} />
  );
  const { rerender } = renderInTheme(card());
  // The pattern matches any text that starts with 0 or +0, so neither a zero profit nor a
  // premature fraction may appear.
  expect(screen.queryByText(/^\+?0/)).toBeNull();
  // The profit of 12.5 USDT is 0.0005 BTC at a price of 25,000. Fees of 0.000011 BTC are deducted.
  rerender(card(tickerAt(25000)));
  screen.getByText('+0.000489');
});

test('the summary of a bot shows no profit without a price, or when the price is gone', () => {
  const Summary = orderProfitWrapped(({ exchangeOrder, totalProfit, totalProfitPercent }) => (
    <RenderBorderContainer
      {...{ totalProfit, totalProfitPercent }}
      orderType={exchangeOrder.orderType}
      isRunning
    />
  ));
  const bot = gridBot('grid_v3');
  const card = (ticker?: Ticker) => (
    <Summary exchangeOrder={bot} isFocused visibleItem={[bot]} ticker={ticker} />
  );
  const { rerender } = renderInTheme(card());
  screen.getByText('--');
  rerender(card(tickerAt(26000)));
  // The percentage relates the profit to the investment: 5.2821 / 1,250.75 is 0.42%.
  screen.getByText('+5.2821(+0.42%)');
  // Without a ticker the summary must go back to the dashes and not keep the last profit.
  rerender(card());
  screen.getByText('--');

  // An amount that isn't a number must not reach the user as NaN.
  const damaged = gridBot('grid_v3', { base_total_amount: '?' });
  rerender(<Summary exchangeOrder={damaged} isFocused visibleItem={[damaged]} />);
  screen.getByText('--');
});

test.each(['aip', 'ig'])(
  'shows no profit for a stopped %s bot whose coins have no price',
  (type) => {
    const Summary = orderProfitWrapped(({ exchangeOrder, ...figures }) => (
      <RenderBorderContainer {...figures} orderType={exchangeOrder.orderType} />
    ));
    // The bot still holds 0.01 coins but has neither a ticker nor a closing price, so their value
    // is unknown.
    const stopped = gridBot(type, { traded: '0.01', base_amount: '0.01' }, { status: 'canceled' });
    renderInTheme(<Summary exchangeOrder={stopped} isFocused visibleItem={[stopped]} />);
    screen.getByText('--');
  },
);

test('a stopped grid keeps the value at which it closed', () => {
  const stopped = gridBot('grid_v3', { closed_price: '24500' }, { status: 'canceled' });
  const card = show(stopped);
  // The total profit at the closing price: 0.0231 BTC at 24,500, plus 655.4321 USDT, less the
  // investment of 1,250.75 USDT.
  expect(card.text()).toBe('-- 8.1187 -29.3679');
  // A later price changes only the first figure. Valued at 30,000, the total would wrongly become
  // 97.6821.
  card.update({ ticker: tickerAt(30000) });
  expect(card.text()).toBe('30000.00 8.1187 -29.3679');
});

const retryable = gridBot(
  'grid_classic',
  { can_retry: true, reason_by: 'not_enough_balance' },
  { status: 'canceled' },
);

test('recovers a stopped bot once for a double tap, and shows the result', () => {
  const RetryCard = RetryViewHOC(Card);
  // The subject leaves the request open until the test answers it, so the state in between can be
  // checked.
  const answer = new Subject<boolean>();
  const recover = vi.fn(() => answer);
  const card = { exchangeOrder: retryable, isFocused: true, title: 'Grid' };
  const { unmount } = renderInTheme(<RetryCard {...card} />);
  // Without the callbacks for deleting and recovering, the card offers no buttons.
  expect(screen.queryAllByRole('button')).toEqual([]);
  unmount();

  renderInTheme(
    <RetryCard {...card} onDeleteRetryOrder={() => of(true)} onRecoverRetryOrder={recover} />,
  );
  screen.getByText('Grid (BTC/USDT)');
  screen.getByText('grid_recover_tip_balance');
  const button = screen.getByRole('button', { name: 'grid_detail_recover: Grid (BTC/USDT)' });
  // Both clicks happen within one `act`, before React has rendered the view without buttons.
  // Removing the button is thus not enough to stop the second request.
  act(() => {
    button.click();
    button.click();
  });
  screen.getByText('grid_recovering_tip');
  expect(screen.queryAllByRole('button')).toEqual([]);

  // After a failure the buttons come back, so the user can still delete the bot.
  act(() => answer.error({ message: 'busy' }));
  screen.getByText('grid_recover_order_failed');
  fireEvent.click(screen.getByRole('button', { name: 'grid_detail_delete: Grid (BTC/USDT)' }));
  screen.getByText('grid_recover_delete_ok');
  expect(recover).toHaveBeenCalledOnce();
});
