import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  ExchangeOrderType,
  type ExchangeSymbol,
  GRID_TREND,
  getGridInnerOrder,
  type InnerOrderInfo,
  NumberCommonUtils,
  type OrderInnerStatus,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import type { Progress } from '../../card/ProgressPanel';
import { isBorrowingGrid } from '../../types/leveragedGrids';
import { openPositionLimit } from './openPositionLimit';

interface StepContext {
  $st: Str;
  grid: InnerOrderInfo;
  base: string;
  quote: string;
  /** Whether the bot borrows coins before it opens, and repays them when it closes. */
  isBorrowing: boolean;
  /**
   * The worst price at which the bot makes its first trade. Undefined for leveraged tokens, which
   * it trades at any price.
   */
  limitPrice?: string;
}

type StepText = (bot: StepContext) => string;

interface Step {
  /** The progress at this step, from 0 to 1. Bots that borrow coins take more steps than others. */
  value: (bot: StepContext) => number;
  text: StepText;
  /**
   * Whether a bot may stay at this step until its trigger price is reached. No progress is shown
   * meanwhile.
   */
  canWait?: boolean;
}

type Steps = Readonly<Partial<Record<OrderInnerStatus, Step>>>;

const { toNormalPrice, toFix } = NumberCommonUtils;

const DEFAULT_DECIMALS = 4;

/**
 * Formats an amount without its sign, because the amounts of short futures positions are negative.
 */
const absoluteText = (amount: number) => new SafeDecimal(toNormalPrice(amount)).abs().toFixed();

const fixedText =
  (id: string): StepText =>
  ({ $st }) =>
    $st(id);

const textWhenBorrowing =
  (id: string, other: StepText): StepText =>
  (bot) =>
    bot.isBorrowing ? bot.$st(id, { value: bot.grid.loanCoin }) : other(bot);

const allocating = fixedText('grid_pro_open_order_content3');

const placingOrders: StepText = ({ $st, grid }) =>
  $st('grid_pro_open_order_content5', { current: '1', total: grid.number - 1 });

/**
 * The text for a step in which the bot buys or sells coins. If there is a limit price, the message
 * `idWithLimit` is used, which names it.
 */
const tradeText = (bot: StepContext, count: string, id: string, idWithLimit: string) => {
  const { $st, base, quote, limitPrice: price } = bot;
  return price === undefined
    ? $st(id, { base, count })
    : $st(idWithLimit, { base, count, price, quote });
};

const buying = (bot: StepContext) =>
  tradeText(
    bot,
    toNormalPrice(bot.grid.baseAmount),
    'grid_pro_open_order_content4_1',
    'grid_pro_open_order_content4_1_1',
  );

const openingPosition: StepText = (bot) =>
  bot.grid.trend === GRID_TREND.short
    ? tradeText(
        bot,
        toNormalPrice(bot.grid.baseAmount),
        'grid_pro_open_order_content4_2',
        'grid_pro_open_order_content4_2_1',
      )
    : buying(bot);

const openingFuturesPosition: StepText = (bot) =>
  bot.grid.trend === GRID_TREND.short
    ? tradeText(
        bot,
        absoluteText(bot.grid.baseAmount),
        'grid_future_open_order_content4_3',
        'grid_future_open_order_content4_3_1',
      )
    : buying(bot);

/** A short position is closed by buying, so the text about selling would be wrong for it. */
const closingFuturesPosition: StepText = ({ $st, grid, base }) =>
  grid.trend === GRID_TREND.short
    ? $st('fsa_order_close_status_1')
    : $st('grid_pro_cancel_order_content3_1', { base, count: absoluteText(grid.baseAmount) });

const cancelingOrders: StepText = ({ $st, grid }) =>
  $st('grid_pro_cancel_order_content1', {
    current: 1,
    total: grid.transactionAmount - grid.filledOrdersAmount,
  });

/**
 * The text for the step in which a stopping bot converts its coins into the coin that it earns. The
 * user may have chosen not to convert them.
 */
const convertingCoins: StepText = ({ $st, grid, base, quote }) => {
  if (!grid.convertCoin) return $st('grid_pro_cancel_order_content4');
  return grid.earnCoin === quote
    ? $st('grid_pro_cancel_order_content3_1', { base, count: toNormalPrice(grid.baseAmount) })
    : $st('grid_pro_cancel_order_content3_2', {
        base,
        count: toNormalPrice(grid.quoteAmount),
        quote,
      });
};

const preparing: Step = {
  value: ({ isBorrowing }) => (isBorrowing ? 0.2 : 0.25),
  text: fixedText('grid_pro_open_order_content1'),
  canWait: true,
};
const allocatingAssets: Step = {
  value: ({ isBorrowing }) => (isBorrowing ? 0.4 : 0.5),
  text: textWhenBorrowing('grid_pro_open_order_content2', allocating),
};
const withdrawingOrders: Step = {
  value: ({ isBorrowing }) => (isBorrowing ? 0.25 : 0.33),
  text: cancelingOrders,
};

const OPENING: Steps = {
  prepare: preparing,
  lock_currency: preparing,
  condition_lock: { ...allocatingAssets, canWait: true },
  assets_allocation: allocatingAssets,
  fee_allocation: { value: ({ isBorrowing }) => (isBorrowing ? 0.6 : 0.5), text: allocating },
  open_position: { value: ({ isBorrowing }) => (isBorrowing ? 0.8 : 0.75), text: openingPosition },
  init_grid: { value: () => 1, text: placingOrders },
  liquidating: {
    value: ({ isBorrowing }) => (isBorrowing ? 0.25 : 0.33),
    text: fixedText('grid_pro_order_liquidating'),
  },
};

const CANCELING: Steps = {
  'pre-cancel': withdrawingOrders,
  destroy_grid: withdrawingOrders,
  assets_deallocation: {
    value: ({ isBorrowing }) => (isBorrowing ? 0.5 : 0.66),
    text: textWhenBorrowing('grid_pro_cancel_order_content2', convertingCoins),
  },
  close_position: {
    value: ({ isBorrowing }) => (isBorrowing ? 0.75 : 0.66),
    text: convertingCoins,
  },
  unlock_currency: {
    value: ({ isBorrowing }) => (isBorrowing ? 1 : 0.99),
    text: fixedText('grid_pro_cancel_order_content4'),
  },
};

const FUTURES_OPENING: Steps = {
  prepare: preparing,
  condition_lock: preparing,
  validate_grid: { value: () => 0.5, text: fixedText('grid_future_open_order_content1') },
  open_position: { value: () => 0.75, text: openingFuturesPosition },
  check_position: { value: () => 1, text: fixedText('grid_future_open_order_content2') },
  init_grid: { value: () => 1, text: placingOrders },
};

const FUTURES_CANCELING: Steps = {
  'pre-cancel': withdrawingOrders,
  destroy_grid: withdrawingOrders,
  close_position: { value: () => 0.66, text: closingFuturesPosition },
  clean_up: {
    // Follows `close_position`, or replaces it if the user keeps the position.
    value: ({ grid }) => (grid.convertCoin ? 0.99 : 0.66),
    text: fixedText('grid_future_cancel_order_content2'),
  },
};

const stepsOf = ({ orderType, state }: ExchangeOrder): Steps => {
  const isFutures = orderType === ExchangeOrderType.gridFuture;
  if (state === ExchangeOrderStatus.submitted) return isFutures ? FUTURES_OPENING : OPENING;
  if (state === ExchangeOrderStatus.canceling) return isFutures ? FUTURES_CANCELING : CANCELING;
  return {};
};

const limitPriceText = (order: ExchangeOrder, symbol?: ExchangeSymbol): string => {
  const limit = openPositionLimit(order);
  return limit === undefined ? '--' : toFix(limit, symbol?.precision || DEFAULT_DECIMALS);
};

/** How far a grid bot has come with opening or closing. Undefined for bots that do neither. */
export const gridProgress = (
  order: ExchangeOrder,
  symbol: ExchangeSymbol | undefined,
  $st: Str,
): Progress | undefined => {
  const grid = getGridInnerOrder(order);
  const step = order.innerStatus && stepsOf(order)[order.innerStatus];
  if (!grid || !step || (step.canWait && grid.isConditionAndNotTriggered)) return undefined;
  const bot: StepContext = {
    $st,
    grid,
    base: order.baseDisplay,
    quote: order.quote,
    isBorrowing: isBorrowingGrid(order.orderType),
    limitPrice: symbol?.isLeverage ? undefined : limitPriceText(order, symbol),
  };
  return { value: step.value(bot), text: step.text(bot) };
};
