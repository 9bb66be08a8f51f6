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

/** The step that an arbitrage bot is at. */
export interface FSAStatusStep {
  /** How far the bot has come, from 0 to 1. */
  value: number;
  title: string;
  content: string;
  /** It waits until the price gap is within the bot's limit, which can be changed. */
  showGapChange: boolean;
}

interface BotAtWork {
  $st: Str;
  order: ExchangeOrder;
  bot: ArbitrageOrder;
  /** Between the two markets, as it is now. */
  gap: string;
  /** A hint why a step that waits for the gap makes no progress. */
  hint: string;
}

type Step = (work: BotAtWork) => FSAStatusStep | undefined;

const plain = (amount: DecimalInput) => NumberCommonUtils.toNormalPrice(exactFigure(amount));
const toEightDecimals = (amount: DecimalInput) =>
  NumberCommonUtils.formatterDecimalToStr(amount, 8);

const step =
  (value: number, titleId: string, content?: (work: BotAtWork) => string): Step =>
  (work) => ({
    value,
    title: work.$st(titleId),
    content: content?.(work) ?? '',
    showGapChange: false,
  });

/** A step in which the bot trades. It goes on only while the price gap is within the limit. */
const trading =
  (value: number, titleId: string, content: (work: BotAtWork) => string): Step =>
  (work) => ({
    value,
    title: work.$st(titleId),
    content: content(work) + work.hint,
    showGapChange: true,
  });

const transferring = ({ $st }: BotAtWork) => $st('fsa_order_adjust_position_status_content');
const reducing = ({ $st, order, bot, gap: value }: BotAtWork) =>
  $st('fsa_order_open_status_5_content', {
    current: toEightDecimals(positionToReduce(bot)),
    base: order.baseDisplay,
    value,
  });

type Steps<Name extends string> = Readonly<Partial<Record<Name, Step>>>;

const settling = step(1, 'fsa_order_deduct_status');

const closingSteps: Steps<OrderInnerStatus> = {
  [OrderInnerStatus.closePosition]: trading(
    0.25,
    'fsa_order_close_status_1',
    ({ $st, order, bot, gap: value }) => {
      const size = new SafeDecimal(bot.spotPosition).abs();
      const current = plain(size.add(new SafeDecimal(bot.swapPosition).abs()));
      return $st('fsa_order_close_status_content', { current, base: order.baseDisplay, value });
    },
  ),
  [OrderInnerStatus.unlockCurrency]: step(0.5, 'fsa_order_close_status_2'),
  [OrderInnerStatus.retrieveData]: step(0.75, 'fsa_order_close_status_retrieve_data'),
  [OrderInnerStatus.deduct]: settling,
};

const rebalancing = (value: number, place: string, content: (work: BotAtWork) => string): Step =>
  step(value, 'fsa_order_open_status_6', (work) => `(${place}) ${content(work)}`);
const movingMargin = rebalancing(0.66, '2/3', transferring);

const leverageSteps: Steps<FsaTaskStatus> = {
  [FsaTaskStatus.adjustPosition]: rebalancing(0.33, '1/3', reducing),
  [FsaTaskStatus.unlockSpot]: movingMargin,
  [FsaTaskStatus.transferToSwap]: movingMargin,
  [FsaTaskStatus.adjustPosition2]: movingMargin,
  [FsaTaskStatus.chargeToMargin]: rebalancing(1, '3/3', ({ $st }) =>
    $st('fsa_order_open_status_6_content_3'),
  ),
};

const preparing = step(0.33, 'fsa_order_open_status_1');

/**
 * Picks the step of a task: money and positions move into the bot while it grows, and out of it
 * while it shrinks.
 */
const ofTask =
  (add: Step, reduce: Step, directionOf: (bot: ArbitrageOrder) => string | undefined): Step =>
  (work) => {
    const { currentTask } = work.bot;
    const direction = directionOf(work.bot);
    const isOpen = direction === 'in' || direction === 'open';
    if (currentTask === FsaTaskType.addPosition) return isOpen ? add(work) : undefined;
    const isReducing = currentTask === FsaTaskType.reducePosition && direction && !isOpen;
    return isReducing ? reduce(work) : undefined;
  };

const openSteps: Steps<OrderInnerStatus> = {
  [OrderInnerStatus.prepare]: preparing,
  [OrderInnerStatus.initialize]: preparing,
  [OrderInnerStatus.lockCurrency]: step(0.66, 'fsa_order_open_status_2'),
  [OrderInnerStatus.openPosition]: trading(
    0.99,
    'fsa_order_open_status_3',
    ({ $st, order, bot, gap: value }) =>
      $st('fsa_order_open_status_content', {
        current: plain(bot.openInvestment),
        total: plain(bot.investment),
        quote: order.quote,
        value,
      }),
  ),
  [OrderInnerStatus.adjustAssets]: ofTask(
    step(0.5, 'fsa_order_open_status_4', transferring),
    step(0.66, 'fsa_order_open_status_5', transferring),
    (bot) => bot.adjustAssetsDirection,
  ),
  [OrderInnerStatus.adjustPosition]: ofTask(
    trading(1, 'fsa_order_open_status_4', ({ $st, order, bot, gap: value }) =>
      $st('fsa_order_open_status_4_content', {
        current: plain(addedInvestment(bot)),
        quote: order.quote,
        value,
      }),
    ),
    trading(0.33, 'fsa_order_open_status_5', reducing),
    (bot) => bot.adjustPositionDirection,
  ),
  [OrderInnerStatus.deduct]: settling,
};

const stepOf = ({ order, bot }: BotAtWork): Step | undefined => {
  const { state, innerStatus } = order;
  if (state === ExchangeOrderStatus.canceling) return innerStatus && closingSteps[innerStatus];
  if (state !== ExchangeOrderStatus.submitted) return undefined;
  if (bot.currentTask === FsaTaskType.reduceLeverage) {
    return bot.currentTaskStatus && leverageSteps[bot.currentTaskStatus];
  }
  return innerStatus && openSteps[innerStatus];
};

/** Nothing for a bot that is at rest. */
export const arbitrageStep = (work: BotAtWork): FSAStatusStep | undefined => stepOf(work)?.(work);
