/*
 * Renders the card for one trailing stop bot and checks its side label and its buttons.
 */
import { getTradeDependencyInstance } from '@kestrelvane/trade_lib';
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { renderInTheme } from '../__fixtures__/renderInTheme';
import { ComingBotCard } from './ComingBotCard';
import { gridBot } from './gridKit/__fixtures__/gridBot';

// The real hook throws outside a navigation container, and this test renders none.
vi.mock('@react-navigation/native', () => ({ useNavigation: () => ({}) }));

test('a card that is still to come says whether its bot buys or sells, and only stops it', () => {
  vi.spyOn(getTradeDependencyInstance(), 'getRunTimeHost').mockReturnValue({} as never);
  // A `buy` of 0 makes the card pass `haveBase` as true, hence the sell label below.
  const bot = gridBot('trailing_stop', { buy: '0', trigger: '30000', amount: '1' });
  renderInTheme(
    <ComingBotCard
      exchangeOrder={bot}
      isFocused
      onOrderCancel={() => {}}
      onOrderShare={() => {}}
      onOrderDetail={() => {}}
    />,
  );
  screen.getByText('(trading_sell)');
  const buttons = screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'));
  // Comparing the whole list makes an additional button fail the test too.
  expect(buttons).toEqual(['grid_pro_stop']);
});
