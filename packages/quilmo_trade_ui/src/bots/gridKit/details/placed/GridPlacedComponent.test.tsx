import { ExchangeOrderStatus } from '@kestrelvane/trade_lib';
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { $st } from '../../../../__fixtures__/formHands';
import { lightTheme, renderInTheme } from '../../../../__fixtures__/renderInTheme';
import { btcPair, gridBot } from '../../__fixtures__/gridBot';
import { GridPlacedComponent } from './GridPlacedComponent';

vi.mock('../../../../kit/feedback/SpinnerFrame', () => ({ SpinnerFrame: () => 'waiting' }));

test.each([
  { state: ExchangeOrderStatus.submitted, openOrders: undefined, waits: true },
  { state: ExchangeOrderStatus.submitted, openOrders: [], waits: false },
  { state: ExchangeOrderStatus.canceled, openOrders: undefined, waits: false },
])(
  'shows a spinner for a bot in state $state with the open orders $openOrders: $waits',
  (given) => {
    renderInTheme(
      <GridPlacedComponent
        $st={$st}
        base="BTC"
        quote="USDT"
        themeData={lightTheme}
        gridOrderInfo={{ ...gridBot('leverage_grid', {}), state: given.state }}
        openOrders={given.openOrders}
        symbolInfo={btcPair}
        gotoKline={() => {}}
      />,
    );
    expect(screen.queryAllByText('waiting')).toHaveLength(given.waits ? 1 : 0);
  },
);
