/*
 * Checks the profit header through its visible text: first the exactness of its figures, then how
 * a changed fee rate survives new records of the bot.
 */
import { type TradeAPIImpl, valueOrder } from '@kestrelvane/trade_lib';
import { fireEvent, screen } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test } from 'vitest';
import { renderInTheme } from '../../../../__fixtures__/renderInTheme';
import { gridBot, paired } from '../../__fixtures__/gridBot';
import { ProfitHeader } from './ProfitHeader';

// The investment is 100 × 4.35 + 65 = 500, and at 4.401 the coins are worth 505.1. The total
// profit of 5.1 is 1.02% of 500 and equals the grid profit of 105.1 - 100, which leaves 0
// unrealized. That makes four matching texts. `\W*` lets the invisible line-break characters
// through.
test('shows the exact investment and profits, without floating-point errors', () => {
  const bot = gridBot('grid', {
    ...paired,
    init_price: '4.35',
    init_base_amount: '100',
    init_quote_amount: '65',
    base_amount: '100',
    quote_amount: '65',
    grid_profit: '105.1',
    paired_fee_in_quote: '100',
  });
  renderInTheme(<ProfitHeader quote="USDT" gridOrderInfo={valueOrder(bot, 4.401)} isPriced />);
  expect(screen.getAllByText(/^(500 USDT|\+5\.1\W*\(1\.02%\W*\)|\+0 USDT)$/)).toHaveLength(4);
});

test('shows a new fee rate at once, also when the bot was polled while the dialog was open', () => {
  // Each call makes a new record without a fee rate, as polling would.
  const bot = () => gridBot('grid', paired, { exchange: 'kucoin' });
  const api = { userDefineGridFeeRate: () => of(true) } as unknown as TradeAPIImpl;
  const header = () => (
    <ProfitHeader quote="USDT" gridOrderInfo={bot()} isPriced dataProviderApi={api} />
  );
  const { rerender } = renderInTheme(header());
  fireEvent.click(screen.getByText('profit_adjust_not_set'));
  fireEvent.click(screen.getByText('0.1%'));
  fireEvent.click(screen.getByText('button_ok'));
  rerender(header());
  fireEvent.click(screen.getByText('profit_adjust_define_warning_just_order'));
  screen.getByText('0.1%');
  // A record that was requested before the change still has no fee rate.
  rerender(header());
  screen.getByText('0.1%');
});
