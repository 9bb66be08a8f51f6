import { amount, decimalText, positiveAmount, sumOf, tidy } from '../../core/amounts';
import { refusalCode, refuse } from '../../core/reply';
import { filledText, record, text } from '../../core/shapes';
import { FUNDING_PERIOD, FUNDING_RATE } from '../../futures/funding';
import type { BotLedger, MarketSnapshot } from '../ledger';
import { refusal } from '../refusals';
import type { Draft, DraftRequest, Step, Strategy } from '../strategy';
import {
  type ArbitrageParams,
  type ArbitrageState,
  arbitrageRecord,
  incomeRecords,
} from './arbitrageRecord';
import { CLOSE_POSITION, tradeTowards } from './trading';

const readSwap = record({
  swap_exchange: filledText,
  swap_key_id: filledText,
  swap_base: filledText,
  swap_quote: filledText,
  investment: positiveAmount,
});
const readStableMargined = record({
  leverage: positiveAmount,
  direction: text,
  price_diff_limit: amount,
});
const readCoinMargined = record({ open_price_diff_limit: amount });

const MAX_INVESTMENT = 100_000;
const MIN_INVESTMENT = 20;

/** The fraction of the investment that buys the position. The rest pays the fees. */
const POSITION_FRACTION = 0.995;

function checkInvestment(investment: number): void {
  if (investment > MAX_INVESTMENT) {
    refuse(refusal.arbitrageTooLarge, 'too large', { max_investment: String(MAX_INVESTMENT) });
  }
  if (investment < MIN_INVESTMENT) {
    const errors = [`Ensure this value is greater than or equal to ${MIN_INVESTMENT}.`];
    refuse(refusal.invalidFields, 'invalid fields', { kv_order_data: { investment: errors } });
  }
}

/**
 * A bot that buys a coin, sells the same amount as a futures contract, and earns the funding fee.
 */
export function draftArbitrage({ type, base, quote, data }: DraftRequest): Draft {
  const name = 'kv_order_data';
  const swap = readSwap(data, name);
  checkInvestment(swap.investment);
  const common = { ...swap, base, quote };
  const initialFunds = { [quote]: swap.investment };
  if (type === 'cm_fsa') {
    const { open_price_diff_limit: limit } = readCoinMargined(data, name);
    const params = { ...common, leverage: 1, direction: 'long', fundingCoin: base };
    return { initialFunds, start: (ledger) => runArbitrage(params, limit, ledger) };
  }
  const { leverage, direction, price_diff_limit: limit } = readStableMargined(data, name);
  const params = { ...common, leverage, direction, fundingCoin: quote };
  return { initialFunds, start: (ledger) => runArbitrage(params, limit, ledger) };
}

function runArbitrage(params: ArbitrageParams, openLimit: number, ledger: BotLedger): Strategy {
  const { base, quote, swap_base: swapBase, leverage, fundingCoin } = params;
  const state: ArbitrageState = {
    investment: params.investment,
    openLimit,
    closeLimit: 0,
    spotOpenPrice: 0,
    swapOpenPrice: 0,
    closedPrice: 0,
    lastFundingAt: 0,
    withdrawnProfit: 0,
    addedMargin: 0,
    isInterrupted: false,
    incomes: [],
  };

  /**
   * Trades coin and contract until the bot holds as much of both as its investment pays for. One
   * part of the investment is the contract's margin.
   */
  function resizePosition(snapshot: MarketSnapshot): void {
    const spotFraction = fundingCoin === base ? 1 : leverage / (leverage + 1);
    const price = snapshot.price(base, quote);
    const size = tidy((state.investment * spotFraction * POSITION_FRACTION) / price);
    tradeTowards(ledger, { base, quote }, { target: size }, snapshot);
    tradeTowards(ledger, { base: swapBase, quote }, { target: -size }, snapshot);
    state.spotOpenPrice = price;
    state.swapOpenPrice = snapshot.price(swapBase, quote);
    state.lastFundingAt ||= snapshot.now;
  }

  const open: Step = {
    name: 'open_position',
    until: ({ price }) =>
      state.isInterrupted || price(swapBase, quote) / price(base, quote) - 1 >= state.openLimit,
    work(snapshot) {
      if (!state.isInterrupted) resizePosition(snapshot);
    },
  };
  const close: Step = {
    name: 'close_position',
    work(snapshot) {
      state.closedPrice = snapshot.price(base, quote);
      const nothing = { target: 0, tag: CLOSE_POSITION };
      tradeTowards(ledger, { base, quote }, nothing, snapshot);
      tradeTowards(ledger, { base: swapBase, quote }, nothing, snapshot);
    },
  };

  const releasableProfit = (): number =>
    fundingCoin === quote
      ? tidy(sumOf(state.incomes, ({ income }) => income) - state.withdrawnProfit)
      : 0;

  return {
    earnCoin: quote,
    opening: [{ name: 'prepare' }, { name: 'initialize' }, { name: 'lock_currency' }, open],
    closing: () => [
      { name: 'pre-cancel' },
      close,
      { name: 'unlock_currency' },
      { name: 'retrieve_data' },
      { name: 'deduct' },
    ],
    run(snapshot) {
      if (state.lastFundingAt === 0) return undefined;
      while (state.lastFundingAt + FUNDING_PERIOD <= snapshot.now) {
        state.lastFundingAt += FUNDING_PERIOD;
        const size = Math.abs(ledger.held(swapBase));
        const income = tidy(size * FUNDING_RATE * snapshot.price(base, fundingCoin));
        ledger.add(fundingCoin, income);
        state.incomes.push({ time: state.lastFundingAt, income });
      }
      return undefined;
    },
    invested: () => state.investment,
    movedIn: () => state.addedMargin - state.withdrawnProfit,
    openOrders: () => [],
    data: () => arbitrageRecord(params, state, ledger),
    lists: { incomes: (clock) => incomeRecords(params, state, clock) },

    releasableProfit,
    checkTransfer({ type, direction, amount: requested, coin }) {
      // Withdrawn investments are paid in base coins, since they are a part of the position. All
      // other transfers are in quote coins.
      const expected = type === 'investment' && direction === 'out' ? base : quote;
      if (coin !== expected || (type === 'profit' && direction === 'in')) {
        refuse(refusalCode.malformed, `an arbitrage moves ${expected}, and its profit only out`);
      }
      if (coin === base && requested > ledger.held(base)) {
        refuse(refusal.tooMuch, 'too much', { max_amount: decimalText(ledger.held(base)) });
      }
      if (type === 'profit' && requested > releasableProfit()) {
        refuse(refusal.tooMuch, 'too much', { max_amount: decimalText(releasableProfit()) });
      }
    },
    applyTransfer({ type, direction, amount: moved }, snapshot) {
      const change = direction === 'in' ? moved : -moved;
      if (type === 'profit') state.withdrawnProfit += moved;
      if (type === 'margin') state.addedMargin += change;
      if (type !== 'investment') return;
      const remainingFraction = 1 - moved / ledger.held(base);
      state.investment = tidy(
        direction === 'in' ? state.investment + moved : state.investment * remainingFraction,
      );
      resizePosition(snapshot);
    },
    setTrigger({ type, price }) {
      // `price_diff_limit` changes the limit that the bot waits for next: first the one to open the
      // position, then the one to close it.
      const isClosing = type === 'price_diff_limit' && state.lastFundingAt > 0;
      if (isClosing || type === 'close_price_diff_limit') state.closeLimit = price ?? 0;
      else if (/^(open_)?price_diff_limit$/.test(type)) state.openLimit = price ?? 0;
      else refuse(refusalCode.malformed, `an arbitrage has no trigger ${type}`);
    },
    changes: {
      interrupt() {
        state.isInterrupted = true;
      },
    },
  };
}
