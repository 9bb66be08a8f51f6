import type { Ticker } from '@kestrelvane/trade_lib';
import { screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { $st, press, type } from '../../../__fixtures__/formHands';
import { lightTheme, renderInTheme } from '../../../__fixtures__/renderInTheme';
import { btcPair, gridBot } from '../__fixtures__/gridBot';
import { MarginSettingView } from './MarginSettingView';

it.each<[string, { available?: number; isKeyGone?: boolean; position?: string }]>([
  ['gird_future_margin_key_not_in_local', { available: 0, isKeyGone: true }],
  ['trade_error_balance_not_enough', { available: 9 }],
  ['gird_future_margin_position_not_enough', { position: '0' }],
])('shows %s and adds no margin to a futures grid', async (reason, given) => {
  const { available = 100, isKeyGone = false, position = '0.01' } = given;
  const transferMargin = vi.fn();
  renderInTheme(
    <MarginSettingView
      theme={lightTheme}
      $st={$st}
      exchangeOrder={gridBot('future_grid', { future_position: position })}
      symbol={btcPair}
      ticker={{ latest: 26000 } as Ticker}
      balance={{ baseAvailable: 0, quoteAvailable: available }}
      transferMargin={transferMargin}
      orderKeyNotInLocal={isKeyGone}
    />,
  );
  await type(/./, '10');
  await press('margin_setting_additional_margin_button');
  await screen.findByText(reason);
  expect(transferMargin).not.toHaveBeenCalled();
});
