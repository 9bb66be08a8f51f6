/*
 * Tests the server checks and both arbitrage forms, from the user's input to the request that is
 * sent. The checks run against fake accounts whose defaults pass, so each case names only what
 * differs. The forms work the same way: one set of valid inputs is rendered through either hook
 * with a few changes, and the params go to the matching request builder. The last test replaces
 * storage and network before it renders, because the funding query uses both.
 */
import {
  createFakeAPI,
  type FutureAPIImp,
  type FuturePosition,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import {
  installHostServices,
  memoryStorage,
} from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import { recordRequests } from '@kestrelvane/trade_lib/src/__fixtures__/recordRequests';
import { renderHook, waitFor } from '@testing-library/react';
import { EMPTY, firstValueFrom, of, throwError } from 'rxjs';
import { expect, test } from 'vitest';
import { futureAccount } from '../__fixtures__/formAPI';
import { $st, btcUsdt } from '../__fixtures__/forms';
import { verifyOrder, verifyToCloseOrder } from './arbitrageChecks';
import {
  CM_FSAGetOrderRequest,
  CM_FSArbitragingAppProcessor,
} from './CM_FSArbitragingAppProcessor';
import { CM_FSASupportCoins, CM_FSASupportQuotes } from './coinMarginedCoins';
import { FSArbitragingProcessor } from './FSArbitragingProcessor';

/**
 * Keeps the baseDisplay of the spot pair, without which the two sides wouldn't be matched. Error
 * texts use it too, so they say BTC/USDT and not BTC.SWAP/USDT.
 */
const swap = { ...btcUsdt, base: 'BTC.SWAP' };
/**
 * The default of -1 is an open short; a position of 0 counts as closed. Here baseDisplay equals
 * base, so messages show names such as ETH.SWAP/USDT.
 */
const positionOf = (base: string, margin_type: string, position = '-1') =>
  ({ base, quote: 'USDT', baseDisplay: base, margin_type, position }) as FuturePosition;

interface Account {
  positions?: FuturePosition[];
  openOrders?: unknown[];
  maintained?: string[];
  transfers?: string;
}

const verifyWith = ({
  positions = [],
  openOrders = [],
  maintained = [],
  transfers = 'ENABLED',
}: Account) => {
  // Only the methods that verifyOrder calls are present, hence the casts. A further request in the
  // checks needs a fake here as well.
  const futureAPI = {
    getFuturePositions: () => of(positions),
    queryFutureOpenOrders: () => of(openOrders),
  } as unknown as FutureAPIImp;
  const tradeAPI = {
    queryCoinTransferInfo: () =>
      of({
        spotCoins: maintained.map((base) => ({ base, quote: 'USDT' })),
        futureCoins: [{ coin: 'USDT', futureUsdtStatus: transfers }],
      }),
  } as unknown as TradeAPIImpl;
  return firstValueFrom(
    verifyOrder({ spotSymbol: btcUsdt, swapSymbol: swap, tradeAPI, futureAPI }, $st),
  );
};

// Some rows fix rules that are easy to lose. Row 2 passes because an isolated position in another
// coin and a cross position of size 0 do no harm. In row 3 the cross positions are reported
// although BTC.SWAP is also the bot's own swap. In row 6 the maintenance of the pair is reported
// before the disabled transfer.
test.each<[Account, string]>([
  [{}, ''],
  [{ positions: [positionOf('ETH.SWAP', 'isolated'), positionOf('BTC.SWAP', 'crossed', '0')] }, ''],
  [
    { positions: [positionOf('ETH.SWAP', 'crossed'), positionOf('BTC.SWAP', 'crossed')] },
    'fsa_error_had_cross_positions {"symbols":"ETH.SWAP/USDT, BTC.SWAP/USDT"}',
  ],
  [{ positions: [positionOf('BTC.SWAP', 'isolated')] }, 'fsa_error_had_position'],
  [{ openOrders: [{}] }, 'fsa_error_had_limit_order {"symbol":"BTC/USDT"}'],
  [{ maintained: ['BTC'], transfers: 'DISABLED' }, 'symbol_under_maintenance_cannot_trade'],
  [{ transfers: 'DISABLED' }, 'fsa_transfer_status_disabled_error'],
])('checks a futures account with %j before a bot is created: %s', async (account, message) => {
  expect(await verifyWith(account)).toEqual({ result: message === '', message });
});

test('allows closing a bot when the positions cannot be loaded', async () => {
  // Fails on each subscription, so the retry fails too and the fallback with code 0 is reached.
  const futureAPI = { getFuturePositions: () => throwError(() => 'down') };
  expect(await firstValueFrom(verifyToCloseOrder(undefined, futureAPI, $st))).toEqual({
    code: 0,
    message: 'fsa_close_order_error_of_verify_order {"error":"network_error"}',
  });
});

const [usdt] = CM_FSASupportQuotes;

/** The inputs of both arbitrage forms. */
const form = { coin: 'BTC', invest: '300', gap: '-0.1', key: 's1' };
type Form = typeof form;

/**
 * The third decimal leaves a gap between the maximum of 1000.01 and the real balance, which the
 * case with 1000.015 needs.
 */
const balance = '1000.019';
const price = '100';
const leverage = '2';
/**
 * Has no effect on the investment while the source is "text": the forms still yield 300.
 */
const slider = 0;
const tradeAPI = createFakeAPI('quilmo.v2');
const spotMap = new Map([['BTC_USDT', btcUsdt]]);
const swapMap = new Map([['BTC.SWAP_USDT', swap]]);
/**
 * Completes without a value, so the price gap stays at its placeholder, "--%".
 */
const noBooks = () => EMPTY;

function renderArbitrage(changes: Partial<Form>) {
  const { coin, invest, gap, key } = { ...form, ...changes };
  // Created outside the render callback, so that the hooks get the same account when they render
  // again.
  const account = futureAccount(key);
  return renderHook(() =>
    FSArbitragingProcessor.useUserParams(
      coin,
      'USDT',
      invest,
      slider,
      'text',
      gap,
      'fsa',
      spotMap,
      swapMap,
      noBooks,
      balance,
      leverage,
      price,
      price,
      tradeAPI,
      account,
    ),
  );
}

/**
 * Takes the values of the moment only. A test that waits for later updates has to keep the result
 * of renderArbitrage.
 */
const arbitrageOf = (changes: Partial<Form>) => renderArbitrage(changes).result.current;

function coinMarginedOf(changes: Partial<Form>) {
  const { coin, invest, gap, key } = { ...form, ...changes };
  // An unsupported coin such as DOGE gives undefined here, which stands for a form without a
  // chosen coin.
  const baseCoin = CM_FSASupportCoins.find(({ spotCoin }) => spotCoin === coin);
  const account = futureAccount(key);
  return renderHook(() =>
    CM_FSArbitragingAppProcessor(
      baseCoin,
      usdt,
      invest,
      slider,
      'text',
      gap,
      'cm_fsa',
      spotMap,
      noBooks,
      balance,
      tradeAPI,
      account,
    ),
  ).result.current;
}

test('shows the bounds of the investment and the liquidation price of the swap', () => {
  expect(arbitrageOf({})).toMatchObject({
    isValidSymbol: true,
    minInvest: '50',
    maxInvest: '1000.01',
    investState: { state: 'normal' },
    // The liquidation price of 2 coins, (0.0004 + 1.5 × 200) ÷ (2 × 1.004), less a reserve of 5 %.
    liquidationPrice: '141.93',
    priceOffsetRate: '--%',
  });
  // ETH is in neither map, so there is no pair, and the minimum is empty instead of 50.
  expect(arbitrageOf({ coin: 'ETH' })).toMatchObject({
    isValidSymbol: false,
    minInvest: '',
    liquidationPrice: '',
  });
});

// The third value is needed only where the coin-margined form gives a different message. It has
// its own texts for missing input and a minimum of 200 instead of 50 for this coin. The two
// amounts above 1000 lie on either side of the balance of 1000.019, so they fail for different
// reasons.
test.each<[Partial<Form>, message: string, coinMarginedMessage?: string]>([
  [
    { invest: '' },
    'trade_params_not_fill_enough',
    'trade_input_param_please {"param":"trading_total_investment"}',
  ],
  [{ coin: 'DOGE' }, 'trade_params_not_fill_enough', 'cm_fsa_choose_coin_please'],
  [
    { invest: '49.99' },
    'trade_error_low_amount {"amount":"50 USDT"}',
    'trade_error_low_amount {"amount":"200 USDT"}',
  ],
  // This investment is within the balance, but has more decimals than the pair.
  [{ invest: '1000.015' }, 'trade_error_high_cost {"cost":"1000.01 USDT"}'],
  [{ invest: '1000.02' }, 'trade_error_balance_not_enough'],
  [{ key: '' }, 'trade_error_no_future_api_key'],
  [{ gap: '-50.01' }, 'fsa_create_order_price_diff_too_low {"min":"-50%"}'],
])(
  'shows an error for arbitrage with %j: %s',
  (changes, message, coinMarginedMessage = message) => {
    const params = arbitrageOf(changes);
    expect(() => FSArbitragingProcessor.getCreateOrderRequest(params, $st)).toThrow(message);
    const coinMargined = coinMarginedOf(changes);
    expect(() => CM_FSAGetOrderRequest(coinMargined, $st)).toThrow(coinMarginedMessage);
  },
);

test('sends the name that each market gives the coin', () => {
  expect(FSArbitragingProcessor.getCreateOrderRequest(arbitrageOf({}), $st)).toEqual({
    type: 'fsa',
    spotBase: 'BTC',
    spotQuote: 'USDT',
    spotExchange: 'quilmo.v2',
    swapBase: 'BTC.SWAP',
    swapQuote: 'USDT',
    swapExchange: 'quilmo.binance.swap',
    swap_key_id: 's1',
    investment: '300',
    leverage: '2',
    direction: 'long',
    price_diff_limit: '-0.001',
    price_ratio: '1',
  });
  // A gap of exactly -50 % is still accepted and becomes -0.5, while -50.01 is refused above.
  expect(CM_FSAGetOrderRequest(coinMarginedOf({ gap: '-50' }), $st)).toEqual({
    type: 'cm_fsa',
    base: 'BTC',
    quote: 'USDT',
    swap_base: 'BTC.CMSWAP',
    swap_quote: 'USD',
    swap_exchange: 'quilmo.binance.swap',
    swap_key_id: 's1',
    investment: '300',
    open_price_diff_limit: '-0.5',
  });
});

test('replaces the stored funding rates with fresh ones', async () => {
  const record = (average_7days: string) => [{ symbol: 'BTC/USDT', base: 'BTC', average_7days }];
  // The stored rate would give about 0.365 a year (0.0005 × 3 × 365 × 2 ÷ 3), so the pattern below
  // can match only after the fresh rate has replaced it.
  const stored = { keyId: 'common_data', timestamp: 0, data: record('0.0005') };
  const storage = memoryStorage(new Map([['fsa_funding_fee_rate', JSON.stringify(stored)]]));
  installHostServices({ instanceLocalStorage: () => storage });
  recordRequests(() => ({ code: 0, data: record('0.0001') }));

  const { result } = renderArbitrage({});
  // The yearly funding rate is 0.0001 for each of 3 fundings a day, on the two thirds of the
  // investment that are in the swap.
  await waitFor(() =>
    expect(result.current.fundingFeeRateHistory?.average_7days).toMatch(/^0\.073/),
  );
});
