/*
 * Adds the operator's own spot routes to the router, each behind a signed path. A handler gets the
 * calling key, reads the order, bot and price data in the shared state, and wraps its result with
 * answer. Order requests reuse the paging and record format of the general spot lists, after the
 * engine's state words are translated into ours. The conversion is the one route here that changes
 * anything: it moves coins between two balances of the key at once, without creating an order.
 */
import { deposit, withdraw } from '../coinBalances';
import { decimalText, positiveAmount, tidy } from '../core/amounts';
import { matchesFilter } from '../core/matchesFilter';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, record } from '../core/shapes';
import { feeRateOf } from '../exchangeRules';
import { currenciesOf } from '../keys/balances';
import { rateOf } from '../markets/prices';
import { listOrders, readOrderQuery } from './orderLists';
import { spotOrderRecord } from './orders';

const readConversion = record({
  source_coin: filledText,
  target_coin: filledText,
  source_amount: positiveAmount,
});
const stableCoins = ['USDT', 'USDC'];

/**
 * Order states of the matching engine, by which clients filter, with the names that we use for
 * them.
 */
const engineStates = {
  SUBMITTED: 'open',
  CONFIRMED: 'open',
  PARTIAL_FILLED: 'open',
  FILLED: 'closed',
  CANCELED: 'canceled',
} as const;
type EngineState = keyof typeof engineStates;
/**
 * Object.hasOwn ignores inherited names, so a word like "toString" isn't taken for a state.
 */
const isEngineState = (word: string): word is EngineState => Object.hasOwn(engineStates, word);

/** Routes that only the operator's own spot exchange has. */
export function operatorExchange({ router, state }: Services): void {
  const rules = { access: 'signedPath' } as const;

  router.get('quilmoSpotApiHost', '/all_orders/', rules, ({ key, query }) => {
    // Without a state parameter, orders of every status are listed. Three engine words share the
    // status "open", so PARTIAL_FILLED alone also returns orders that have filled nothing yet.
    const words = query.get('state')?.split(',') ?? Object.keys(engineStates);
    const states = words.map((word) =>
      isEngineState(word)
        ? engineStates[word]
        : refuse(refusalCode.malformed, `no order is ever ${word}`),
    );
    return answer(listOrders(state, key, { states, ...readOrderQuery(query) }));
  });
  router.get('quilmoSpotApiHost', '/order/:id/', rules, (call) => {
    const id = call.parameter('id');
    // Another key's order gets the same reply as an unknown id. Trades of bots aren't in
    // spotOrders, so they aren't found here.
    const order = state.spotOrders.find((each) => each.id === id && each.keyId === call.key.id);
    return answer(
      order ? spotOrderRecord(state, order) : refuse(refusalCode.malformed, 'no such order'),
    );
  });

  router.post('quilmoSpotApiHost', '/convert/', rules, ({ key, body }) => {
    const {
      source_coin: source,
      target_coin: target,
      source_amount: amount,
    } = body(readConversion);
    if (!stableCoins.includes(source) || !stableCoins.includes(target)) {
      refuse(refusalCode.malformed, 'only stable coins are converted');
    }
    // The fee comes out of the target coin: 100 coins at a rate of 1 and a fee rate of 0.001 yield
    // 99.9. The source loses the full 100.
    const received = tidy(
      amount * rateOf(state.prices, source, target) * (1 - feeRateOf(key.exchange)),
    );
    // Withdraw first: if this throws, nothing has been credited.
    withdraw(key.balances, source, amount);
    deposit(key.balances, target, received);
    return answer({ target_coin: target, target_amount: decimalText(received) });
  });
  router.get('quilmoSpotApiHost', '/strategy_balance/', rules, ({ key, query }) => {
    const wantedId = query.get('strategy_id');
    const bots = state.bots.filter(
      ({ id, keyId, stage }) =>
        keyId === key.id && stage !== 'ended' && matchesFilter(wantedId, id),
    );
    // A missing or empty limit means 20 bots, but "0" is a filled string and gives an empty list.
    return answer({
      strategies: bots.slice(0, Number(query.get('limit') || 20)).map(({ id, type, ledger }) => ({
        strategy_id: id,
        strategy_tag: type,
        balances: [...ledger.holdings].map(([coin, held]) => ({
          coin,
          free: decimalText(held),
          frozen: '0',
        })),
      })),
    });
  });
  router.get('quilmoSpotApiHost', '/balance/', rules, ({ key }) =>
    answer({ currencies: currenciesOf(key.balances) }),
  );
}
