/*
 * Serves the routes that show a futures account's positions and balance and that change its
 * leverage, margin type and added margin. Figures are calculated at each request from the stored
 * positions and the current prices, so nothing derived has to be kept up to date. Changes go into
 * the maps of the `FuturesAccount`, from which the calculations in the account code read them.
 * Invalid input is refused before a map changes.
 */
import { decimalText, positiveAmount, sumOf, tidy } from '../core/amounts';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, oneOf, optional, record } from '../core/shapes';
import { symbolPrice } from '../markets/prices';
import {
  availableBalance,
  expectMargin,
  FEE_RATE,
  futuresOf,
  initialMargin,
  leverageOf,
  MAINTENANCE_RATE,
  matchesSymbol,
  unrealizedProfit,
} from './account';

/**
 * The side is checked but not used further: each symbol has a single position, whose sign tells
 * long from short.
 */
const readSide = optional(oneOf('long', 'short', 'both'));
const readMargin = record({
  amount: positiveAmount,
  direction: oneOf('asc', 'desc'),
  symbol: filledText,
  position_side: readSide,
});
const readLeverage = record({
  leverage: positiveAmount,
  position_side: readSide,
  symbol: filledText,
});
const readMarginType = record({
  margin_type: oneOf('crossed', 'isolated'),
  position_side: readSide,
  symbol: filledText,
});
const MAX_LEVERAGE = 125;

export function futuresPositions({ router, state }: Services): void {
  const rules = { access: 'signedPath' } as const;

  const priceOf = (symbol: string): number => symbolPrice(state.prices)(symbol);

  router.get('futureApiHost', '/position/', rules, ({ key, query }) => {
    const account = futuresOf(state, key);
    const positions = [...account.positions].filter(([symbol]) => matchesSymbol(query, symbol));
    return answer(
      positions.map(([symbol, { amount, openPrice }]) => {
        const price = priceOf(symbol);
        const leverage = leverageOf(account, symbol);
        const addedMargin = account.isolatedMargins.get(symbol) ?? 0;
        // The margin behind one coin: its share of the initial margin at the opening price, plus
        // its share of the added margin.
        const marginPerCoin = openPrice / leverage + addedMargin / Math.abs(amount);
        const direction = Math.sign(amount);
        // The price at which margin and loss leave just the maintenance margin. A long position
        // opened at 100 with a leverage of 20 has a margin of 5 per coin, so the result is 95 /
        // 0.995, about 95.48. For a short one it is 105 / 1.005, about 104.48. A long position
        // with much added margin can get a result below zero, which is shown as 0.
        const liquidationPrice =
          (openPrice - direction * marginPerCoin) / (1 - direction * MAINTENANCE_RATE);
        return {
          symbol,
          position: decimalText(amount),
          position_side: 'both',
          leverage,
          margin_type: account.marginTypes.get(symbol) ?? 'crossed',
          init_margin: decimalText(initialMargin(account, symbol, price) + addedMargin),
          mark_price: decimalText(price),
          open_price: decimalText(openPrice),
          liquidate_price: decimalText(Math.max(0, liquidationPrice)),
          unrealized_profit: decimalText(unrealizedProfit(account, symbol, price)),
        };
      }),
    );
  });
  router.get('futureApiHost', '/position_side/', rules, () =>
    answer({ dual_side_position: false }),
  );

  router.get('futureApiHost', '/balance/', rules, ({ key }) => {
    const account = futuresOf(state, key);
    // Adds up one figure over all positions. It accepts `initialMargin` as well as
    // `unrealizedProfit`, because both take the account, the symbol and the price.
    const sum = (figure: typeof unrealizedProfit): number =>
      tidy(sumOf(account.positions.keys(), (symbol) => figure(account, symbol, priceOf(symbol))));
    const margin = sum(initialMargin);
    const value = sumOf(
      account.positions,
      ([symbol, { amount }]) => Math.abs(amount) * priceOf(symbol),
    );
    const profit = sum(unrealizedProfit);
    // Already counts unrealized profits and losses and leaves out added margins, and is never
    // below 0.
    const free = availableBalance(account, priceOf);
    const figures = {
      available_balance: free,
      max_withdraw_amount: free,
      total_wallet_balance: account.wallet,
      total_cross_wallet_balance: account.wallet,
      total_unrealized_profit: profit,
      total_cross_un_pnl: profit,
      total_margin_balance: account.wallet + profit,
      total_initial_margin: margin,
      total_position_initial_margin: margin,
      total_open_order_initial_margin: 0,
      total_maint_margin: value * MAINTENANCE_RATE,
    };
    // The totals are sent as decimal texts, whereas `currencies` keeps plain numbers.
    const texts = Object.entries(figures).map(([name, value]) => [name, decimalText(value)]);
    const currencies = { [account.coin]: { free, total: account.wallet } };
    return answer({ currencies, ...Object.fromEntries(texts) });
  });

  router.post('futureApiHost', '/leverage/', rules, ({ key, body }) => {
    const { leverage, symbol } = body(readLeverage);
    if (leverage > MAX_LEVERAGE || leverage < 1) {
      refuse(refusalCode.malformed, 'Leverage is not valid');
    }
    // Applies to an open position at once, because `initialMargin` looks the leverage up at each
    // call. Going from 20 to 10 doubles the margin in use and lowers the available balance.
    futuresOf(state, key).leverages.set(symbol, leverage);
    return answer({ symbol, leverage });
  });
  router.post('futureApiHost', '/margin_type/', rules, ({ key, body }) => {
    const { margin_type, symbol } = body(readMarginType);
    // The margin type is fixed while a position is open; it can be chosen before opening or after
    // closing one.
    if (futuresOf(state, key).positions.has(symbol)) {
      refuse(refusalCode.malformed, 'Margin type cannot be changed if there exists position.');
    }
    futuresOf(state, key).marginTypes.set(symbol, margin_type);
    return answer({ symbol, margin_type });
  });
  router.post('futureApiHost', '/isolate_margin/', rules, ({ key, body }) => {
    const { amount, direction, symbol } = body(readMargin);
    const account = futuresOf(state, key);
    if (!account.positions.has(symbol)) refuse(refusalCode.malformed, 'there is no position');
    const added = account.isolatedMargins.get(symbol) ?? 0;
    // Adding needs enough available balance. Taking out is limited to what was added before, so
    // the initial margin stays in the position.
    if (direction === 'asc') expectMargin(account, amount, priceOf);
    else if (amount > added) refuse(refusalCode.malformed, 'only added margin can leave');
    // The wallet doesn't change, as `availableBalance` subtracts the added margins itself. With 10
    // added, "desc" with 4 leaves 6.
    account.isolatedMargins.set(symbol, tidy(added + (direction === 'asc' ? amount : -amount)));
    return answer();
  });

  router.get('futureApiHost', '/adl_quantile/', rules, ({ key, query }) => {
    // Lists only symbols with an open position, all with the same fixed ranks.
    const symbols = [...futuresOf(state, key).positions.keys()].filter((symbol) =>
      matchesSymbol(query, symbol),
    );
    return answer(
      symbols.map((symbol) => ({ symbol, adl_quantile: { long: 1, short: 1, both: 2, hedge: 0 } })),
    );
  });
  router.post('tradeRPCHost', '/futures/get_swap_fee', { access: 'signedAddress' }, ({ body }) => {
    // The body must name an exchange, but the answer is the same for each: the rate that
    // `fillOrder` charges.
    body(record({ exchange: filledText }));
    return answer({ taker: FEE_RATE });
  });
}
