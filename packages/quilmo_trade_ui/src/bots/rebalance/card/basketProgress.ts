/*
 * Turns the state of a rebalancing order into a fraction and a text for the progress panel.
 * `basketProgress` picks a table by the order's outer state, looks up a step by its inner status,
 * and runs the step with a context made from the order. Steps are functions, so a text is built
 * only for the step in use. A state or inner status without a step gives undefined, and so no
 * progress.
 */
import {
  decimalText,
  type ExchangeOrder,
  ExchangeOrderStatus,
  OrderInnerStatus,
  type SmartRebalanceCoin,
  SmartRebalanceSubType,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import type { Progress } from '../../card/ProgressPanel';
import { pricedCoins } from './basketTexts';

interface StepContext {
  $st: Str;
  coins: readonly SmartRebalanceCoin[];
  isPair: boolean;
  /** Whether the bot sells its coins before it ends. */
  isSelling: boolean;
}

type Step = (context: StepContext) => Progress;

/**
 * Builds the text for the coins that a basket trades: "0.02 BTC and 0.4 ETH" for a pair, or the
 * first two names and the number of many coins.
 */
const tradeText =
  (pairTextId: string, manyTextId: string) =>
  ({ $st, coins, isPair }: StepContext): string => {
    // For a basket of BTC, ETH and SOL that isn't a pair, the parts are BTC and ETH, joined as
    // "BTC、ETH", and the count is 3: it covers all coins, not just those left unnamed.
    const parts = isPair
      ? coins.map((coin) => `${decimalText(coin.currentBaseAmount)} ${coin.baseDisplay}`)
      : coins.slice(0, 2).map(({ baseDisplay }) => baseDisplay);
    return isPair
      ? $st(pairTextId, { coins: parts.join($st('sr_cancel_content_and')) })
      : $st(manyTextId, { coins: parts.join('、'), count: coins.length });
  };
const buyingText = tradeText('sr_cancel_status_open_content', 'sr_cancel_status_open_content_1');
const sellingText = tradeText('sr_cancel_status_close_content', 'sr_cancel_status_close_content_1');

const lockingStep: Step = ({ $st }) => ({ value: 0.25, text: $st('grid_pro_open_order_content1') });
const openingStep: Step = (context) => ({ value: 0.75, text: buyingText(context) });
/**
 * One step serves four inner statuses, so the bar stands still while the order passes through
 * them. Selling the coins of a larger basket shows 0.75; a pair, or a bot that doesn't sell, shows
 * 0.66.
 */
const closingStep: Step = (context) => ({
  value: context.isSelling && !context.isPair ? 0.75 : 0.66,
  text: context.isSelling ? sellingText(context) : context.$st('grid_pro_cancel_order_content4'),
});

/**
 * Partial, because not every inner status has a step; a lookup may yield undefined.
 */
type Steps = Readonly<Partial<Record<OrderInnerStatus, Step>>>;

const openingSteps: Steps = {
  [OrderInnerStatus.prepare]: lockingStep,
  [OrderInnerStatus.lockCurrency]: lockingStep,
  [OrderInnerStatus.assetsAllocation]: ({ $st }) => ({
    value: 0.5,
    text: $st('grid_pro_open_order_content3'),
  }),
  [OrderInnerStatus.init]: openingStep,
  [OrderInnerStatus.openPosition]: openingStep,
  [OrderInnerStatus.adjustInvestment]: ({ $st }) => ({
    value: 1,
    text: $st('sr_adjust_investment'),
  }),
};

const closingSteps: Steps = {
  [OrderInnerStatus.preCanceling]: closingStep,
  [OrderInnerStatus.destroyStrategy]: closingStep,
  [OrderInnerStatus.assetsDeallocation]: closingStep,
  [OrderInnerStatus.closePosition]: closingStep,
  // Stays just below 1, so the bar isn't full while the order is still canceling.
  [OrderInnerStatus.unlockCurrency]: ({ $st }) => ({
    value: 0.99,
    text: $st('grid_pro_cancel_order_content4'),
  }),
};

const stepsOf = (state: ExchangeOrderStatus): Steps => {
  if (state === ExchangeOrderStatus.submitted) return openingSteps;
  return state === ExchangeOrderStatus.canceling ? closingSteps : {};
};

/**
 * What the card of a basket shows while the basket opens, changes or closes; undefined at other
 * times.
 */
export const basketProgress = (order: ExchangeOrder, $st: Str): Progress | undefined => {
  const { state, innerStatus, exchangeSROrder: bot } = order;
  // An inner status counts only within the table of the current state: `openPosition` has a step
  // while the order is submitted, but none while it is canceling.
  const step = innerStatus && stepsOf(state)[innerStatus];
  // An order without `exchangeSROrder` has no progress even if a step matches. The coins come from
  // `pricedCoins`, so names and counts leave out the quote coin and deleted coins. An undefined
  // `convertCoin` counts as not selling.
  return (
    bot &&
    step?.({
      $st,
      coins: pricedCoins(order),
      isPair: bot.subType === SmartRebalanceSubType.double_coins,
      isSelling: bot.convertCoin === true,
    })
  );
};
