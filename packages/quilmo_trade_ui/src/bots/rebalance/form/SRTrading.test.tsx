/*
 * Drives the complete creation form and checks the requests that it sends. Navigation is replaced
 * by a spy: where the app would open a screen, a test takes the callback from the last route's
 * params and calls it with coins, as that screen would. The tests therefore have to press the
 * button that navigates before they choose a coin.
 */
import { getTradeDependencyInstance } from '@kestrelvane/trade_lib';
import { act, fireEvent, screen } from '@testing-library/react';
import { NEVER, of } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { field, press, type } from '../../../__fixtures__/formHands';
import { openForm, pairOf, stored } from '../../__fixtures__/openForm';
import type { CopiedBasket } from '../../create/BaseTradingProps';
import { SRTrading } from './SRTrading';

vi.mock(
  '../../../kit/sheets/BottomSheet',
  () => import('../../../kit/sheets/__fixtures__/BottomSheet'),
);

interface RouteParams {
  /**
   * The form for two coins expects a single pair here, the manual form a list of pairs. That is
   * why `choose` and `pick` both exist.
   */
  onChoose: (choice: unknown) => void;
  onCoinsChanged: (coins: object[]) => void;
  coins: object[];
}
const navigate = vi.fn<(route: string, params: RouteParams) => void>();
vi.mock('@react-navigation/native', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  // Vitest moves `vi.mock` above the declaration of `navigate`. Reading it inside this inner
  // function puts that off until a component renders, when the constant is set.
  useNavigation: () => ({ navigate }),
}));

beforeEach(() => {
  // Without this, `lastRouteParams` could return a callback from the form of an earlier test.
  navigate.mockClear();
  vi.spyOn(getTradeDependencyInstance(), 'getRunTimeHost').mockReturnValue({} as never);
  stored.set('SR_MULTI_ADVANCED_SETTING', 'true');
  // The manual form starts with rebalancing off; the stored choice turns it on.
  stored.set('SR_MULTI_MANUAL_REBALANCE_ENABLE', 'true');
});

/**
 * `tradeAPI` is spread last, so a test can replace single methods of the stub. With `pairOf` as
 * `getSymbol`, every coin has a pair.
 */
const open = (copiedBasket?: CopiedBasket, tradeAPI?: object) =>
  openForm(SRTrading, {
    symbol: pairOf('BTC'),
    balance: { baseTotalBalance: 1, baseAvailable: 1, quoteAvailable: 1, usdtAvailable: 5000 },
    tradeAPI: { getRawSymbols: () => of([]), getSymbol: pairOf, ...tradeAPI },
    orderType: 'smart_rebalance',
    exchangeOrder: copiedBasket && { id: 'b1', exchangeSROrder: copiedBasket },
  });

const lastRouteParams = () => navigate.mock.lastCall?.[1] as RouteParams;
const pick = (...names: string[]) =>
  act(async () => lastRouteParams().onChoose(names.map((name) => pairOf(name))));
const choose = (name: string) => act(async () => lastRouteParams().onChoose(pairOf(name)));

const chooseOwnCoins = async (...names: string[]) => {
  await press('sr_multi_mode');
  await press('sr_customize');
  await press('add_a_new_coin');
  await pick(...names);
};
const invest = async (amount: string) => {
  // The forms for many coins are both mounted, so the page can hold two investment fields. The
  // last one belongs to the manual form.
  const fields = screen.getAllByRole('textbox', { name: /^trade_investment/ });
  const last = fields.at(-1);
  await act(async () => void (last && fireEvent.change(last, { target: { value: amount } })));
};

test('names the missing coins, asks to confirm, and creates one bot for two quick presses', async () => {
  const sent: unknown[] = [];
  const createOrderObservable = (request: unknown) => {
    sent.push(request);
    // `NEVER` leaves the creation pending, so the later presses meet an order that is still under
    // way.
    return NEVER;
  };
  await open(undefined, { createOrderObservable });
  await press('sr_double_mode');
  // The comma is typed on purpose: the request below has to contain "250.5".
  await invest('250,5');
  await press('trade_create');
  await screen.findByText('trade_input_param_please smart_rebalance_coin');
  // `press` finds the last empty field first, so ETH comes before BTC below.
  for (const name of ['BTC', 'ETH']) {
    await press('choose_coin_placeholder');
    await choose(name);
  }
  await press('trade_create');
  // Up to here the form has only asked for confirmation, so nothing may have been sent.
  expect(sent).toEqual([]);
  const enter = await screen.findByText('trade_enter');
  // Both clicks share one `act` and hit the same button, like a quick double press.
  await act(async () => {
    fireEvent.click(enter);
    fireEvent.click(enter);
  });
  await press('trade_create');
  // For arrays `toMatchObject` also compares the length, so a second order would fail the test.
  expect(sent).toMatchObject([
    {
      smartRebalance: {
        subType: 'double_coins',
        investment: '250.5',
        portfolio: [
          { base: 'ETH', percent: '0.5' },
          { base: 'BTC', percent: '0.5' },
        ],
        rebalance_param: '300',
      },
    },
  ]);
});

test('uses a percentage as soon as it is typed, and sends only a total of 100 %', async () => {
  const { sent } = await open();
  await chooseOwnCoins('BTC', 'ETH', 'SOL');
  // One USDT below the minimum of 300 that the message names.
  await invest('299');
  await press('trade_create');
  await screen.findByText('trade_error_low_cost 300 USDT');
  await invest('300');
  // 33.5 + 33 + 34 is 100.5. The total is displayed as 100 %, but the exact sum is above 1, so the
  // basket is refused.
  await type('BTC %', '33,5');
  screen.getByText('100% (should_small=100%)');
  await press('trade_create');
  await screen.findByText('smart_rebalance_percent_can_not_more_than_one');
  // 2 is below the minimum of 5 % and counts as 5 in the total: 5 + 33 + 34 = 72.
  await type('BTC %', '2');
  screen.getByText('72% (should_small=100%)');
  await act(async () => void fireEvent.blur(field('BTC %')));
  await screen.findByText('sr_coin_percent_need_greater_or_equal');
  // 33 + 33 + 34 is exactly 100, so this time the order goes through.
  await type('BTC %', '33');
  await press('trade_create');
  await press('trade_enter');
  expect(sent[0]?.smartRebalance?.portfolio).toEqual([
    { base: 'BTC', percent: '0.33' },
    { base: 'ETH', percent: '0.33' },
    { base: 'SOL', percent: '0.34' },
  ]);
});

const coinOf = (base: string, percent: string, more: object = {}) => ({ base, percent, ...more });

test('copies the rebalancing rule of a basket, but no trigger price that was reached', async () => {
  // The basket below marks its trigger as reached, so this price belongs to the past.
  const price = { condition: 30000, conditionDirection: 1 };
  const { sent } = await open({
    subType: 'multi_coins',
    rebalanceTriggerType: 'threshold',
    rebalanceParam: '0.0075',
    isConditionAndNotTriggered: false,
    coins: [
      coinOf('BTC', '0.6', price),
      coinOf('OLD', '0.1', { isDeleted: true }),
      coinOf('ETH', '0.4'),
    ],
  });
  // The investment is not part of the copied basket and has to be typed. The fractions 0.6 and 0.4
  // already make 1, because the removed coin with 0.1 no longer counts.
  await invest('1000');
  await press('trade_create');
  // The copied parameter 0.0075 appears in the confirmation as 0.75 %.
  await screen.findByText('sr_enter_alert_trigger_threshold_desc 0.75%');
  await press('trade_enter');
  expect(sent).toMatchObject([
    {
      copyFrom: 'b1',
      smartRebalance: {
        rebalance_enabled: true,
        rebalance_trigger_type: 'threshold',
        rebalance_param: '0.0075',
        portfolio: [
          { base: 'BTC', percent: '0.6' },
          { base: 'ETH', percent: '0.4' },
        ],
      },
    },
  ]);
});
