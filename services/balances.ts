/*
 * Answers two requests for the holdings of an API key: a GET whose path names the exchange, and a
 * POST whose body names it. Both pass the key through `currenciesOf`, which checks it before a
 * reply is built, and both look up each coin in the shared `state.prices` with `worthOf`. The
 * first reply keeps amounts and prices in separate maps, while the second merges them into one
 * entry for each coin.
 */
import { answer, refusalCode, refuse } from './core/reply';
import type { Services } from './core/services';
import { filledText, record } from './core/shapes';
import { worthOf } from './prices';
import type { VaultKey } from './state';

const NO_PERMISSION = -14;

/** A key with this text can be stored, but its exchange refuses it. */
const REFUSED_API_KEY = 'refused-key';

function currenciesOf({ exchange, apiKey, balances }: VaultKey, asked: string) {
  // The client names the exchange, but the key comes with the call, so the two can differ. This
  // check runs first: a mismatch is reported even for a key that its exchange refuses.
  if (asked !== exchange) refuse(refusalCode.malformed, `the key belongs to ${exchange}`);
  if (apiKey === REFUSED_API_KEY) refuse(NO_PERMISSION, 'the exchange refuses this key');
  // `total` is worked out for each reply: 2 free and 0.5 used give 2.5.
  return [...balances].map(
    ([coin, { free, used }]) => [coin, { free, used, total: free + used }] as const,
  );
}

/** A key's holdings, once for each of the two roads to an exchange. */
export function balances({ calls, state }: Services): void {
  calls.get(
    'publicApiHost',
    '/:exchange/spot/private/balance/',
    { access: 'signedPath' },
    (call) => {
      const currencies = currenciesOf(call.key, call.parameter('exchange'));
      const prices = currencies.map(([coin]) => {
        const worth = worthOf(state.prices, coin);
        return [
          coin,
          {
            full_name: worth.fullName,
            price_in_usd: worth.usd,
            change_24h_in_usd: worth.usdChange,
            price_in_btc: worth.btc,
            change_24h_in_btc: worth.btcChange,
          },
        ] as const;
      });
      return answer({
        currencies: Object.fromEntries(currencies),
        debt: {},
        prices: Object.fromEntries(prices),
      });
    },
  );

  calls.post('tradeRPCHost', '/trades/get_balance', { access: 'signedAddress' }, (call) => {
    const { exchange } = call.body(record({ exchange: filledText }));
    const spot = currenciesOf(call.key, exchange).map(([coin, amounts]) => {
      const worth = worthOf(state.prices, coin);
      return [
        coin,
        {
          ...amounts,
          full_name: worth.fullName,
          usd_price: worth.usd,
          usd_change_percent: worth.usdChange,
          btc_price: worth.btc,
          btc_change_percent: worth.btcChange,
        },
      ] as const;
    });
    return answer({ trade: { spot: Object.fromEntries(spot), swap: {} } });
  });
}
