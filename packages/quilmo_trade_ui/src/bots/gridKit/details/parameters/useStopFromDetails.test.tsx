/*
 * Checks what the stop button of a details page does after the user's answers: which request goes
 * out, and whether the page closes. A small button component runs the real hook with a fake API,
 * while the navigation and the bottom sheet are replaced by mocks. The first test covers bots that
 * ask about their coins, the second an old grid that depends on the pair's status.
 */
import {
  createFakeAPI,
  type ExchangeOrder,
  getTradeDependencyInstance,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { fireEvent, screen } from '@testing-library/react';
import { NEVER, of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { renderInTheme, lightTheme as theme } from '../../../../__fixtures__/renderInTheme';
import { botOf } from '../../../__fixtures__/bots';
import { useStopFromDetails } from './useStopFromDetails';

// Vitest moves `vi.mock` above the imports, so the factory loads its fixture with a dynamic
// import.
vi.mock(
  '../../../../kit/sheets/BottomSheet',
  () => import('../../../../kit/sheets/__fixtures__/BottomSheet'),
);
/**
 * Shared by all cases. Each one clears `goBack` and sets `isFocused` before rendering, or the
 * counts and the focus would carry over.
 */
const navigation = { goBack: vi.fn(), isFocused: () => true };
vi.mock('@react-navigation/native', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  // Reads `navigation` only when the hook is called, by which time the constant has been
  // initialised.
  useNavigation: () => navigation,
}));

interface StopButtonProps {
  tradeApi: TradeAPIImpl;
  order: ExchangeOrder;
}

const StopButton = ({ tradeApi, order }: StopButtonProps) => {
  // The translator returns the id itself, so the tests find texts by their message ids.
  const { orderStopAction } = useStopFromDetails(order, tradeApi, (id) => id, theme);
  return (
    <button type="button" onClick={orderStopAction}>
      stop
    </button>
  );
};

// The columns are the tapped choice, the expected `convert_into_earn_coin`, and whether the page
// is still focused.
test.each([
  ['grid_pro_sell', true, true],
  ['grid_pro_not_sell', false, true],
  // The user has left the page before the dialog opened: going back would close another page.
  ['grid_pro_not_sell', false, false],
])(
  'sends the choice %s (%s) with the request that stops the bot, and closes the page if it is open (%s)',
  async (choice, sells, isOpen) => {
    navigation.goBack.mockClear();
    navigation.isFocused = () => isOpen;
    const nothingStored = { getItem: async () => '', setItem: async () => {}, removeItem: vi.fn() };
    vi.spyOn(getTradeDependencyInstance(), 'getLocalStorage').mockReturnValue(nothingStored);
    const tradeApi = createFakeAPI('quilmo.v2');
    tradeApi.querySymbolStatus = () =>
      of({ base: 'BTC', baseDisplay: 'BTC', quote: 'USDT', status: 0 });
    // The request never answers, so the expectations cover only what happens up to sending it.
    const cancel = vi.fn(() => NEVER);
    tradeApi.cancelOrderObservable = cancel;
    const order = botOf('grid_v3');
    renderInTheme(<StopButton tradeApi={tradeApi} order={order} />);

    fireEvent.click(screen.getByText('stop'));
    // The dialog opens only after the user's last choice has been read from the storage.
    await screen.findByRole('radio', { checked: true });
    fireEvent.click(screen.getByText(choice));
    fireEvent.click(screen.getByText('confirm_title'));
    // Compares the full list of calls, which also proves that just one request was sent.
    await vi.waitFor(() =>
      expect(cancel.mock.calls).toEqual([[order, { convert_into_earn_coin: sells }]]),
    );
    // In the third case the request still goes out, but `goBack` isn't called: leaving the page
    // doesn't cancel the stop.
    expect(navigation.goBack).toHaveBeenCalledTimes(isOpen ? 1 : 0);
  },
);

test.each([
  // The status of the pair: 0 for a pair that can be traded, and 2 for one under maintenance.
  { status: 0, question: 'cancel_order_title', requests: 1 },
  { status: 2, question: 'bot_cancel_error_50', requests: 0 },
] as const)(
  'an old grid on a pair with the status $status is stopped: $requests',
  async (given) => {
    navigation.goBack.mockClear();
    navigation.isFocused = () => true;
    const tradeApi = createFakeAPI('binance');
    tradeApi.querySymbolStatus = () =>
      of({ base: 'BTC', baseDisplay: 'BTC', quote: 'USDT', status: given.status });
    const cancel = vi.fn(() => NEVER);
    tradeApi.cancelOrderObservable = cancel;
    renderInTheme(<StopButton tradeApi={tradeApi} order={botOf('grid')} />);
    fireEvent.click(screen.getByText('stop'));
    await screen.findByText(given.question);
    // `queryByRole` gives null instead of throwing when the dialog has no such button, so both
    // cases can share this code.
    const confirm = screen.queryByRole('button', { name: 'button_ok' });
    if (confirm) fireEvent.click(confirm);
    expect(cancel).toHaveBeenCalledTimes(given.requests);
    // Closing the page and sending the request happen in the same step, so the two counts agree: 1
    // and 1, or 0 and 0.
    expect(navigation.goBack).toHaveBeenCalledTimes(given.requests);
  },
);
