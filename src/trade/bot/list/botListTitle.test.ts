/*
 * Tests the list titles for combinations of bot types and scope, with one fixed KuCoin selection.
 */
import { OrderPairType } from '@kestrelvane/quilmo_trade_ui';
import { expect, it } from 'vitest';
import { selectionOf } from '../../__fixtures__/selection';
import { botListTitle } from './botListTitle';

const { all, current, other } = OrderPairType;

// In the fourth case `grid` comes first, but the title still names the V3 grid, because that type
// wins wherever it stands in the filter.
it.each([
  ['all', all, 'my_bots(trade_bot_grid_all)'],
  ['all', current, 'my_bots(Kucoin)'],
  ['all', other, ''],
  [['grid', 'grid_v3'], current, 'grid_trading_v3(ETH/USDT)'],
  [['grid_pro'], all, 'grid_classic_title_desc(trade_bot_grid_all)'],
  [['smart_trade'], all, 'smart_trade_bot(trade_bot_grid_all)'],
] as const)('names the bots of %s in scope %s', (orderType, orderPairType, title) => {
  const selected = selectionOf('kucoin', 'ETH/USDT');
  // The translator returns its id, so the expected titles contain string ids.
  expect(botListTitle({ orderType, orderPairType }, selected, (id) => id)).toBe(title);
});
