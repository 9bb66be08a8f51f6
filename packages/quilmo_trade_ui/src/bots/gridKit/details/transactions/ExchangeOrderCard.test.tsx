/*
 * Checks the wording of a futures order card for both directions of a position and both sides of
 * an order. `$st` returns the message id, so the ids themselves are looked up on the screen.
 */
import type { ExchangeOrder, GRID_TREND } from '@kestrelvane/trade_lib';
import type { DateFormatter } from '@kestrelvane/ui_base';
import { screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { renderInTheme, lightTheme as theme } from '../../../../__fixtures__/renderInTheme';
import { ExchangeOrderCard } from './ExchangeOrderCard';

const dateFormatter = { year_minute: () => '' } as unknown as DateFormatter;

// The last column holds the endings of two ids, for the operation and for the fee. A sell in a
// short position opens it, so it expects `open` and the fee id ending in `buy`.
it.each<[GRID_TREND, 'buy' | 'sell', string]>([
  ['long', 'buy', 'open buy'],
  ['long', 'sell', 'stop sell'],
  ['short', 'sell', 'open buy'],
  ['short', 'buy', 'stop sell'],
])(
  'a %s position shows whether a %s opens or closes it, also beside the fee',
  (trend, side, names) => {
    const [operation, fee] = names.split(' ');
    const order = { quote: 'USDT', exchangeCustomOrder: { side } } as ExchangeOrder;
    renderInTheme(
      <ExchangeOrderCard
        {...{ order, trend, theme, dateFormatter }}
        isFuture
        base="BTC"
        quote="USDT"
        $st={(id) => id}
      />,
    );
    screen.getByText(`trade_future_operate_${operation}`);
    screen.getByText(`trade_future_transaction_fee_${fee}(USDT)`);
    // The ids for spot trading must not appear on a futures card.
    expect(screen.queryByText(/grid_transaction/)).toBeNull();
  },
);
