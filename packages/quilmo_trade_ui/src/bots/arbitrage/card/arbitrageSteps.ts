import {
  type ArbitrageOrder,
  type DecimalInput,
  type ExchangeOrder,
  ExchangeOrderStatus,
  FsaTaskStatus,
  FsaTaskType,
  NumberCommonUtils,
  OrderInnerStatus,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { exactFigure } from '../../card/exactFigure';
import { addedInvestment, positionToReduce } from '../../stop/arbitrageChange';

export interface FSAStatusStep {
  /** How far the bot has come, from 0 to 1. */
  value: number;
  title: string;
  content: string;
  /**
   * Whether the user can change the price gap limit at this step, because the bot trades only while
   * the gap meets it.
   */
  showGapChange: boolean;
}

interface StepContext {
  $st: Str;
  order: ExchangeOrder;
  bot: ArbitrageOrder;
  /** The present price gap between the spot and the futures market, such as "0.12%". */
  gap: string;
  /** Explains why a step that waits for the price gap makes no progress. */
  hint: string;
}

type Step = (context: StepContext) => FSAStatusStep | undefined;

const formatAmount = (amount: DecimalInput) => NumberCommonUtils.toNormalPrice(exactFigure(amount));
const toEightDecimals = (amount: DecimalInput) =>
  NumberCommonUtils.formatterDecimalToStr(amount, 8);

const step =
  (value: number, titleId: string, content?: (context: StepContext) => string): Step =>
  (context) => ({
    value,
    title: context.$st(titleId),
    content: content?.(context) ?? '',
    showGapChange: false,
  });

/**
 * Creates a step in which the bot trades. The bot does so only while the price gap meets its limit,
 * so the user can change the limit.
 */
const tradingStep =
  (value: number, titleId: string, content: (context: StepContext) => string): Step =>
  (context) => ({
    value,
    title: context.$st(titleId),
    content: content(context) + context.hint,
    showGapChange: true,
  });

const transferText = ({ $st }: StepContext) => $st('fsa_order_adjust_position_status_content');
const reducingText = ({ $st, order, bot, gap: value }: StepContext) =>
  $st('fsa_order_open_status_5_content', {
    current: toEightDecimals(positionToReduce(bot)),
    base: order.baseDisplay,
    value,
  });

type Steps<Name extends string> = Readonly<Partial<Record<Name, Step>>>;

const settlingStep = step(1, 'fsa_order_deduct_status');

const closingSteps: Steps<OrderInnerStatus> = {
  [OrderInnerStatus.closePosition]: tradingStep(
    0.25,
    'fsa_order_close_status_1',
    ({ $st, order, bot, gap: value }) => {
      const size = new SafeDecimal(bot.spotPosition).abs();
      const current = formatAmount(size.add(new SafeDecimal(bot.swapPosition).abs()));
      return $st('fsa_order_close_status_content', { current, base: order.baseDisplay, value });
    },
  ),
  [OrderInnerStatus.unlockCurrency]: step(0.5, 'fsa_order_close_status_2'),
  [OrderInnerStatus.retrieveData]: step(0.75, 'fsa_order_close_status_retrieve_data'),
  [OrderInnerStatus.deduct]: settlingStep,
};

const leverageStep = (
  value: number,
  part: string,
  content: (context: StepContext) => string,
): Step => step(value, 'fsa_order_open_status_6', (context) => `(${part}) ${content(context)}`);
const movingMarginStep = leverageStep(0.66, '2/3', transferText);

const leverageSteps: Steps<FsaTaskStatus> = {
  [FsaTaskStatus.adjustPosition]: leverageStep(0.33, '1/3', reducingText),
  [FsaTaskStatus.unlockSpot]: movingMarginStep,
  [FsaTaskStatus.transferToSwap]: movingMarginStep,
  [FsaTaskStatus.adjustPosition2]: movingMarginStep,
  [FsaTaskStatus.chargeToMargin]: leverageStep(1, '3/3', ({ $st }) =>
    $st('fsa_order_open_status_6_content_3'),
  ),
};

const preparingStep = step(0.33, 'fsa_order_open_status_1');

/**
 * Chooses between two steps: one for a bot that adds to its position, and one for a bot that
 * reduces it. Shows no step while money or coins move against the direction of the bot's task.
 */
const stepOfTask =
  (add: Step, reduce: Step, directionOf: (bot: ArbitrageOrder) => string | undefined): Step =>
  (context) => {
    const { currentTask } = context.bot;
    const direction = directionOf(context.bot);
    const isOpen = direction === 'in' || direction === 'open';
    if (currentTask === FsaTaskType.addPosition) return isOpen ? add(context) : undefined;
    const isReducing = currentTask === FsaTaskType.reducePosition && direction && !isOpen;
    return isReducing ? reduce(context) : undefined;
  };

const openSteps: Steps<OrderInnerStatus> = {
  [OrderInnerStatus.prepare]: preparingStep,
  [OrderInnerStatus.initialize]: preparingStep,
  [OrderInnerStatus.lockCurrency]: step(0.66, 'fsa_order_open_status_2'),
  [OrderInnerStatus.openPosition]: tradingStep(
    0.99,
    'fsa_order_open_status_3',
    ({ $st, order, bot, gap: value }) =>
      $st('fsa_order_open_status_content', {
        current: formatAmount(bot.openInvestment),
        total: formatAmount(bot.investment),
        quote: order.quote,
        value,
      }),
  ),
  [OrderInnerStatus.adjustAssets]: stepOfTask(
    step(0.5, 'fsa_order_open_status_4', transferText),
    step(0.66, 'fsa_order_open_status_5', transferText),
    (bot) => bot.adjustAssetsDirection,
  ),
  [OrderInnerStatus.adjustPosition]: stepOfTask(
    tradingStep(1, 'fsa_order_open_status_4', ({ $st, order, bot, gap: value }) =>
      $st('fsa_order_open_status_4_content', {
        current: formatAmount(addedInvestment(bot)),
        quote: order.quote,
        value,
      }),
    ),
    tradingStep(0.33, 'fsa_order_open_status_5', reducingText),
    (bot) => bot.adjustPositionDirection,
  ),
  [OrderInnerStatus.deduct]: settlingStep,
};

const stepOf = ({ order, bot }: StepContext): Step | undefined => {
  const { state, innerStatus } = order;
  if (state === ExchangeOrderStatus.canceling) return innerStatus && closingSteps[innerStatus];
  if (state !== ExchangeOrderStatus.submitted) return undefined;
  if (bot.currentTask === FsaTaskType.reduceLeverage) {
    return bot.currentTaskStatus && leverageSteps[bot.currentTaskStatus];
  }
  return innerStatus && openSteps[innerStatus];
};

/**
 * The present step of an arbitrage bot. Undefined while the bot isn't opening, closing or changing
 * its position.
 */
export const arbitrageStep = (context: StepContext): FSAStatusStep | undefined =>
  stepOf(context)?.(context);
