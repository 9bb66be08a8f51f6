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
  swapPosition,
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
    closedPrice: 0,
    lastFundingAt: 0,
    withdrawnProfit: 0,
    addedMargin: 0,
    withdrawnValue: 0,
    isInterrupted: false,
    incomes: [],
  };
  const isOpen = (): boolean => ledger.held(swapBase) !== 0;

  const tradeContracts = (change: number, snapshot: MarketSnapshot) =>
    tradeTowards(
      ledger,
      { base: swapBase, quote },
      { target: ledger.held(swapBase) + change },
      snapshot,
    );

  /**
   * Buys coins for a part of the money, and sells the same amount as contracts. The rest of the
   * money is the margin of the contracts.
   */
  function openPosition(investment: number, snapshot: MarketSnapshot): void {
    if (!isOpen()) {
      state.lastFundingAt = Math.floor(snapshot.now / FUNDING_PERIOD) * FUNDING_PERIOD;
    }
    const spotFraction = fundingCoin === base ? 1 : leverage / (leverage + 1);
    const spotInvestment = investment * spotFraction * POSITION_FRACTION;
    const amount = tidy(spotInvestment / snapshot.price(base, quote));
    tradeTowards(ledger, { base, quote }, { target: ledger.held(base) + amount }, snapshot);
    tradeContracts(-amount, snapshot);
  }

  const open: Step = {
    name: 'open_position',
    until: ({ price }) =>
      state.isInterrupted || price(swapBase, quote) / price(base, quote) - 1 >= state.openLimit,
    work(snapshot) {
      if (!state.isInterrupted) openPosition(state.investment, snapshot);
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

  /**
   * The margin that the contracts don't need, so that the user can withdraw it. Calculates with a
   * price 1 % lower: clients have calculated it a moment ago, and it falls when the price rises.
   */
  function freeMargin({ price }: MarketSnapshot): number {
    const { amount, openPrice, margin } = swapPosition(params, state, ledger);
    const markPrice = price(swapBase, quote) * 0.99;
    const unrealizedProfit = amount * (markPrice - openPrice);
    return margin + unrealizedProfit - (Math.abs(amount) * markPrice) / leverage;
  }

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
      while (isOpen() && state.lastFundingAt + FUNDING_PERIOD <= snapshot.now) {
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
    checkTransfer({ type, direction, amount: requested, coin }, snapshot) {
      // Withdrawn investments are paid in base coins, since they are a part of the position. All
      // other transfers are in quote coins.
      const expected = type === 'investment' && direction === 'out' ? base : quote;
      if (coin !== expected || (type === 'profit' && direction === 'in')) {
        refuse(refusalCode.malformed, `an arbitrage moves ${expected}, and its profit only out`);
      }
      if (coin === base && requested > ledger.held(base)) {
        refuse(refusal.tooMuch, 'too much', { max_amount: decimalText(ledger.held(base)) });
      }
      if (type === 'margin' && direction === 'out' && requested > freeMargin(snapshot)) {
        refuse(refusal.marginTooSmall, 'the contracts need this margin');
      }
      if (type === 'profit' && requested > releasableProfit()) {
        refuse(refusal.tooMuch, 'too much', { max_amount: decimalText(releasableProfit()) });
      }
    },
    applyTransfer({ type, direction, amount: moved }, snapshot) {
      if (type === 'profit') state.withdrawnProfit += moved;
      else if (type === 'margin') state.addedMargin += direction === 'in' ? moved : -moved;
      else if (direction === 'in') {
        state.investment += moved;
        openPosition(moved, snapshot);
      } else {
        const withdrawnInvestment = (state.investment * moved) / ledger.held(base);
        const value = moved * snapshot.price(base, quote);
        state.investment -= withdrawnInvestment;
        // The bot pays out only coins. The margin of their contracts stays, and can be withdrawn
        // like added margin.
        state.addedMargin += withdrawnInvestment - value;
        state.withdrawnValue += value;
        tradeContracts(moved, snapshot);
      }
    },
    setTrigger({ type, price }) {
      // `price_diff_limit` changes the limit that the bot waits for next: first the one to open the
      // position, then the one to close it.
      const isClosing = type === 'price_diff_limit' && isOpen();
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
