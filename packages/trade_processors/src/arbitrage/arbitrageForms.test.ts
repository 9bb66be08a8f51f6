import {
  ExchangeOrderType,
  type FutureAPIImp,
  type FuturePosition,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { firstValueFrom, of, throwError } from 'rxjs';
import { expect, test } from 'vitest';
import { $st, btcUsdt } from '../__fixtures__/forms';
import { verifyOrder, verifyToCloseOrder } from './arbitrageChecks';
import { CM_FSAGetOrderRequest, type CoinMarginedUserParams } from './CM_FSArbitragingAppProcessor';
import { CM_FSASupportCoins, CM_FSASupportQuotes } from './coinMarginedCoins';

const swap = { ...btcUsdt, base: 'BTC.SWAP' };
const positionOf = (base: string, margin_type: string, position = '-1') =>
  ({ base, quote: 'USDT', baseDisplay: base, margin_type, position }) as FuturePosition;

interface Account {
  positions?: FuturePosition[];
  openOrders?: unknown[];
  maintained?: string[];
  transfers?: string;
}

const ask = ({
  positions = [],
  openOrders = [],
  maintained = [],
  transfers = 'ENABLED',
}: Account) => {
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
])('a futures account with %j: %s', async (account, message) => {
  expect(await ask(account)).toEqual({ result: message === '', message });
});

test('a bot can be closed while nobody can tell the positions', async () => {
  const futureAPI = {
    getFuturePositions: () => throwError(() => 'down'),
  } as unknown as FutureAPIImp;
  expect(await firstValueFrom(verifyToCloseOrder(undefined, futureAPI, $st))).toEqual({
    code: 0,
    message: 'fsa_close_order_error_of_verify_order {"error":"down"}',
  });
});

const [btc] = CM_FSASupportCoins;
const [usdt] = CM_FSASupportQuotes;

const params = {
  invest: '300',
  investState: { state: 'normal', min: '200', max: '1000.01' },
  balance: '1000.019',
  baseCoin: btc,
  quoteCoin: usdt,
  orderType: ExchangeOrderType.cm_fsa,
  futureKeyId: 'swap-1',
  priceDiffLimit: '-0.5',
} as CoinMarginedUserParams;

test.each<[Partial<CoinMarginedUserParams>, string]>([
  [{ invest: '' }, 'trade_input_param_please {"param":"trading_total_investment"}'],
  [{ baseCoin: undefined }, 'cm_fsa_choose_coin_please'],
  [{ quoteCoin: undefined }, 'cm_fsa_choose_invest_coin_please'],
  [
    { investState: { ...params.investState, state: 'small' } },
    'trade_error_low_amount {"amount":"200 USDT"}',
  ],
  [
    { invest: '1000.015', investState: { ...params.investState, state: 'large' } },
    'trade_error_high_cost {"cost":"1000.01 USDT"}',
  ],
  [
    { invest: '1000.02', investState: { ...params.investState, state: 'large' } },
    'trade_error_balance_not_enough',
  ],
  [{ futureKeyId: '' }, 'trade_error_no_future_api_key'],
  [{ priceDiffLimit: '-0.5001' }, 'fsa_create_order_price_diff_too_low {"min":"-50%"}'],
])('a coin-margined bot with %j is refused: %s', (change, refusal) => {
  expect(() => CM_FSAGetOrderRequest({ ...params, ...change }, $st)).toThrow(refusal);
});

test('a coin-margined bot names the coin of each market', () => {
  expect(CM_FSAGetOrderRequest(params, $st)).toEqual({
    type: 'cm_fsa',
    base: 'BTC',
    quote: 'USDT',
    swap_base: 'BTC.CMSWAP',
    swap_quote: 'USD',
    swap_exchange: 'quilmo.binance.swap',
    swap_key_id: 'swap-1',
    investment: '300',
    open_price_diff_limit: '-0.5',
  });
});
