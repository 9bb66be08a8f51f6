/*
 * Tests the sheets that add money to a basket, withdraw money from it and rename it. The helpers
 * build an order with a given profit, a service that records the transfers it gets, and ready-made
 * sheets, so that a test types an amount, presses the confirm button and compares the messages and
 * the recorded requests. Answers come either at once or from a Subject, which lets a test act
 * while a request or the balance is still pending.
 */
import type { ExchangeOrder, TradeAPIImpl, TransferRequest } from '@kestrelvane/trade_lib';
import { act, fireEvent, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { DeviceEventEmitter } from 'react-native';
import { of, Subject, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { press, type } from '../../../__fixtures__/formHands';
import { renderInTheme } from '../../../__fixtures__/renderInTheme';
import { botOf } from '../../__fixtures__/bots';
import { refreshOrderInfoFromRouteSwitch } from '../../types/orderCardEnums';
import { ModifyOrderNameView } from './ModifyOrderNameView';
import { SRAddPosition } from './SRAddPosition';
import { SRReducePosition, withdrawable } from './SRReducePosition';

// The progress display is replaced by empty functions, since the tests check only toasts, labels
// and requests.
vi.mock('../../../kit/feedback/ProgressHUD', () => ({
  ProgressHUD: { show: () => {}, dismiss: () => {} },
}));

/**
 * The investment of the sample bot is 1000, so a profit of -600 makes the basket worth 400. The
 * optional data overrides fields of the order.
 */
const basketWithProfit = (totalProfit: number, data?: object): ExchangeOrder => {
  const order = botOf('smart_rebalance', data);
  if (order.exchangeSROrder) order.exchangeSROrder.totalProfit = totalProfit;
  return order;
};

/**
 * By default a transfer is accepted as t1, and the transfer records report t1 as successful. A
 * test passes another answer to delay the receipt or to make the transfer fail.
 */
const service = (answer: () => unknown = () => of({ transfer_id: 't1' })) => {
  const sent: TransferRequest[] = [];
  const tradeApi = {
    transferProfit: (_type: string, _id: string, request: TransferRequest) => {
      // Recorded before the answer is built, so a transfer that fails is counted as well.
      sent.push(request);
      return answer();
    },
    queryTransferRecord: () => of([{ transfer_id: 't1', status: 'success' }]),
  } as unknown as TradeAPIImpl;
  return { tradeApi, sent };
};

/**
 * A sheet with a balance of 100 USDT that is known from the start.
 */
const adding = (tradeApi: TradeAPIImpl) => (
  <SRAddPosition
    order={basketWithProfit(0)}
    tradeApi={tradeApi}
    tradeBalanceObserve={() => of([{ currency: 'USDT', available: 100 }])}
  />
);

test('two quick presses add the entered investment once', async () => {
  // The receipt stays open during both clicks. An immediate answer would end the first transfer,
  // and the second click could then rightly start another.
  const receipt = new Subject<unknown>();
  const { tradeApi, sent } = service(() => receipt);
  renderInTheme(adding(tradeApi));
  // The comma checks that the field accepts it as a decimal sign: the request below carries '0.5'.
  await type(/./, '0,5');
  const confirm = screen.getByRole('button', { name: 'trade_enter' });
  act(() => {
    fireEvent.click(confirm);
    fireEvent.click(confirm);
  });
  expect(sent).toEqual([{ type: 'investment', direction: 'in', amount: '0.5', coin: 'USDT' }]);
  await act(async () => receipt.next({ transfer_id: 't1' }));
  screen.getByText('sr_add_position_success');
});

test('reports a lost response and does not repeat the transfer', async () => {
  const { tradeApi, sent } = service(() => throwError(() => 'Bad gateway'));
  // A plain string instead of an object with a code stands for an answer that never came from the
  // service itself. The transfer may have gone through, so sending it again could move the money
  // twice.
  renderInTheme(adding(tradeApi));
  await type(/./, '100');
  await press('trade_enter');
  await screen.findByText('transfer_answer_lost');
  expect(sent).toHaveLength(1);
});

test('fetches the basket again if another transfer was running, which may be the same', async () => {
  const refreshed = vi.fn();
  const listener = DeviceEventEmitter.addListener(refreshOrderInfoFromRouteSwitch, refreshed);
  // With this code the service says that a transfer exists already. It may be the user's own, so
  // the card has to load the order again.
  const { tradeApi } = service(() => throwError(() => ({ code: -20002 })));
  renderInTheme(adding(tradeApi));
  await type(/./, '100');
  await press('trade_enter');
  screen.getByText('margin_setting_error_transfer_existed');
  // Removed before the check, so that a failing check leaves no listener behind for other tests.
  listener.remove();
  expect(refreshed.mock.calls).toEqual([[{ orderId: 'bot', orderType: 'smart_rebalance' }]]);
});

/**
 * A worth of 400 with three coins, so at most 100 can be withdrawn.
 */
const reducing = (api: TradeAPIImpl) => (
  <SRReducePosition order={basketWithProfit(-600)} tradeApi={api} isPriced />
);
/**
 * The subtype for two coins lowers the smallest withdrawal from 20 to 5.
 */
const reducingPair = (api: TradeAPIImpl) => (
  <SRReducePosition
    order={basketWithProfit(0, { kv_order_sub_type: 'double_coins' })}
    tradeApi={api}
    isPriced
  />
);

test('shows no error and adds nothing while the balance is unknown', async () => {
  const balances = new Subject<{ currency: string; available: number }[]>();
  const { tradeApi, sent } = service();
  renderInTheme(
    <SRAddPosition
      order={basketWithProfit(0)}
      tradeApi={tradeApi}
      tradeBalanceObserve={() => balances}
    />,
  );
  // An amount typed too early must not be measured against a balance of zero, which would show a
  // false error.
  await type(/./, '10');
  await press('trade_enter');
  screen.getByText('-- USDT');
  expect(screen.queryByText('fsa_order_add_position_max')).toBeNull();
  expect(sent).toEqual([]);
  // The service's response has no row for a coin that the account doesn't hold.
  act(() => balances.next([]));
  screen.getByText('fsa_order_add_position_max');
});

test('explains a long wait for the balance, without which nothing can be added', () => {
  vi.useFakeTimers();
  const balances = new Subject<{ currency: string; available: number }[]>();
  renderInTheme(
    <SRAddPosition
      order={basketWithProfit(0)}
      tradeApi={service().tradeApi}
      tradeBalanceObserve={() => balances}
    />,
  );
  expect(screen.queryByText('loading_takes_long')).toBeNull();
  // Ten seconds of fake time are enough for the wait to count as long. A balance that arrives
  // later takes the hint away again.
  act(() => vi.advanceTimersByTime(10_000));
  screen.getByText('loading_takes_long');
  act(() => balances.next([{ currency: 'USDT', available: 100 }]));
  expect(screen.queryByText('loading_takes_long')).toBeNull();
});

test('without prices the app leaves the maximum withdrawal to the service', async () => {
  const { tradeApi, sent } = service();
  renderInTheme(
    <SRReducePosition order={basketWithProfit(0)} tradeApi={tradeApi} isPriced={false} />,
  );
  screen.getByText('-- USDT');
  // 5000 is far more than the basket is worth. It is sent all the same, because without prices the
  // sheet has no maximum to compare with.
  await type(/./, '5000');
  await press('trade_enter');
  expect(sent).toHaveLength(1);
});

// The amounts lie right at the limits: the limit itself passes and the nearest step beyond it
// fails. For the balance that step is 0.00000001, so the comparison must not round. An undefined
// message means that the transfer is sent.
test.each<[(api: TradeAPIImpl) => ReactElement, amount: string, message: string | undefined]>([
  [adding, '', 'fsa_order_add_position_none_input'],
  [adding, '100.00000001', 'fsa_order_add_position_max'],
  [adding, '100', undefined],
  // The basket is worth 400 USDT, of which its three coins keep 100 each.
  [reducing, '100.1', 'sr_order_reduce_position_max'],
  [reducing, '100', undefined],
  [reducing, '19.9', 'sr_order_reduce_position_min'],
  [reducing, '20', undefined],
  [reducingPair, '5', undefined],
])('%o with the amount %j shows %s', async (render, amount, message) => {
  const { tradeApi, sent } = service();
  renderInTheme(render(tradeApi));
  await type(/./, amount);
  await press('trade_enter');
  // The text can appear twice, as the label of the field and as a toast, so one or more matches
  // are accepted.
  if (message) expect(screen.getAllByText(message).length).toBeGreaterThan(0);
  expect(sent).toHaveLength(message ? 0 : 1);
});

test('each coin of a basket keeps its minimum investment, except for deleted coins', () => {
  // The worth is 250 and three coins need 300. The difference of -50 becomes '0'.
  expect(withdrawable(basketWithProfit(-750))).toBe('0');
  // A fraction as profit checks decimal arithmetic: 1000.3 less 200 for the two remaining coins is
  // 800.3.
  const order = basketWithProfit(0.3);
  const [first] = order.exchangeSROrder?.coins ?? [];
  if (first) first.isDeleted = true;
  expect(withdrawable(order)).toBe('800.3');
});

test('sends a new name once, and no empty name', async () => {
  // The Subject never answers, so the first request is still running at the last press and the
  // guard turns that press away.
  const modifySRBotName = vi.fn(() => new Subject());
  const tradeApi = { modifySRBotName } as unknown as TradeAPIImpl;
  renderInTheme(
    <ModifyOrderNameView title="Name" order={basketWithProfit(0)} tradeApi={tradeApi} />,
  );
  // The sample bot has no name of its own, so this press finds an empty field and sends nothing.
  await press('trade_enter');
  await type(/./, 'Nest');
  await press('trade_enter');
  await press('trade_enter');
  expect(modifySRBotName.mock.calls).toEqual([['Nest', 'smart_rebalance', 'bot']]);
});

// A page of HTML is no answer from the service, so the name may have changed. An object with a
// code is a real refusal.
test.each([
  ['network_error_retry_later', '<html>Bad gateway</html>'],
  ['order_name_change_failed', { code: -1, message: 'Not now' }],
])('shows %s when a new name may be lost or is rejected', async (message, failure) => {
  const modifySRBotName = () => throwError(() => failure);
  const tradeApi = { modifySRBotName } as unknown as TradeAPIImpl;
  renderInTheme(
    <ModifyOrderNameView title="Name" order={basketWithProfit(0)} tradeApi={tradeApi} />,
  );
  await type(/./, 'Nest');
  await press('trade_enter');
  screen.getByText(message);
});
