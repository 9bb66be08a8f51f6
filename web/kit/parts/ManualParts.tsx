/*
 * Shows order cards and order history cards in chosen states, and a button that leads to the test
 * about leveraged tokens. The cards are fed by `makeOrder`, which starts from one partly filled
 * order and lets each card override just the fields it is about. Cancelling merely raises a toast,
 * so no order is touched. The invitation needs a navigator around this component, since a positive
 * answer moves to another route.
 */
import {
  CustomOrderCard,
  CustomOrderHistoryCard,
  examRoutes,
  LeverageCoinAlertPageShow,
  PButton,
  toast,
} from '@kestrelvane/quilmo_trade_ui';
import type { CustomOrder, ExchangeOrder } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { of } from 'rxjs';
import { Specimen, Specimens } from '../Specimens';

/**
 * Months count from zero in `Date.UTC`, so 4 means May. A fixed UTC instant keeps the cards the
 * same between visits, though a local display of it depends on the time zone.
 */
const PLACED_AT = Date.UTC(2026, 4, 6, 7, 8, 9);

/**
 * `order` overrides the inner `exchangeCustomOrder` and `rest` the outer order; both are spread
 * last, so they win over the defaults. By default 0.5 of 2 is filled at 94,000.25, which gives the
 * filled value 47,000.125. Nothing is recalculated after an override: a field that is not passed
 * keeps its default.
 */
const makeOrder = (
  order: Partial<CustomOrder>,
  rest: Partial<ExchangeOrder> = {},
): ExchangeOrder => ({
  id: 'order',
  orderType: 'limit',
  state: 'submitted',
  base: 'BTC',
  quote: 'USDT',
  baseDisplay: 'BTC',
  symbol: 'BTC/USDT',
  isLeverage: false,
  isRunning: true,
  timestamp: PLACED_AT,
  originOrderData: undefined,
  exchangeCustomOrder: {
    side: 'buy',
    type: 'limit',
    price: 94_000.25,
    amount: 2,
    filled_amount: 0.5,
    filled_value: 47_000.125,
    avgDealPrice: 94_000.25,
    fee: 0.0005,
    feeCoin: 'BTC',
    source: '',
    ...order,
  },
  ...rest,
});

/**
 * Goes with the price 0.00000123 and the amount 81,300,813, whose product is about 100, to show a
 * very small price beside a very large amount.
 */
const tiny = { base: 'SHIB', baseDisplay: 'SHIB' };
const cancel = () => toast('Cancel');

export const ManualParts = () => {
  const $st = useStr();
  // The last trade is placed one minute, 60,000 ms, after the order itself.
  const finished = { lastTradeTime: PLACED_AT + 60_000, isRunning: false } as const;
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const invite = () =>
    LeverageCoinAlertPageShow({ $st }).subscribe((answer) => {
      // Stands in for the step after the exam: `of` emits this one value at once and completes, so
      // no request is sent from here.
      const passAction = () => of({ passed: true });
      // Only the answer '1' opens the exam; with another answer the page stays as it is.
      if (answer === '1') navigation.navigate(examRoutes.exam, { passAction });
    });
  return (
    <Specimens>
      <Specimen name="The test about leveraged tokens">
        <PButton text="Invite" onPress={invite} />
      </Specimen>
      <Specimen name="CustomOrderCard: partly filled, a coin of little worth, a market order, ending">
        <CustomOrderCard exchangeOrder={makeOrder({})} onOrderCancel={cancel} />
        <CustomOrderCard
          exchangeOrder={makeOrder(
            { side: 'sell', price: 0.00000123, amount: 81_300_813, filled_amount: 0 },
            tiny,
          )}
          onOrderCancel={cancel}
        />
        <CustomOrderCard
          exchangeOrder={makeOrder(
            { price: 0, amount: 0, filled_amount: 0, filled_value: 0 },
            { orderType: 'market' },
          )}
          onOrderCancel={cancel}
        />
        <CustomOrderCard
          exchangeOrder={makeOrder({}, { state: 'canceling' })}
          onOrderCancel={cancel}
        />
      </Specimen>
      <Specimen name="CustomOrderHistoryCard: bought, sold, canceled">
        <CustomOrderHistoryCard
          exchangeOrder={makeOrder({ filled_amount: 2 }, { ...finished, state: 'filled' })}
          ticker={{ latest: 98_700 }}
          $st={$st}
        />
        <CustomOrderHistoryCard
          exchangeOrder={makeOrder(
            { side: 'sell', price: 0.00000123, amount: 81_300_813, avgDealPrice: 0.00000123 },
            { ...finished, ...tiny, orderType: 'market', state: 'filled' },
          )}
          $st={$st}
        />
        <CustomOrderHistoryCard
          exchangeOrder={makeOrder(
            { filled_amount: 0, filled_value: 0, avgDealPrice: 0, fee: 0 },
            { ...finished, state: 'canceled' },
          )}
          $st={$st}
        />
      </Specimen>
    </Specimens>
  );
};
