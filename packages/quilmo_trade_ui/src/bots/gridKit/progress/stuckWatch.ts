import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  getGridInnerOrder,
  OrderInnerStatus,
} from '@kestrelvane/trade_lib';

/**
 * A bot counts as stuck when it has been opening for longer than this, or when it is closing and
 * the server has sent no new record for longer than this.
 */
const STUCK_AFTER_MS = 5 * 60 * 1000;

/**
 * Remembers since when a bot has been opening or closing, and whether it is stuck. Times are in
 * milliseconds.
 */
interface StuckWatch {
  /** The bot's last record from the server. Another one means that there is news about the bot. */
  record?: unknown;
  openingSince?: number;
  /** When the last record arrived that says that the bot is closing. */
  closingSince?: number;
  isOpeningStuck: boolean;
  isClosingStuck: boolean;
}

export const INITIAL_WATCH: StuckWatch = { isOpeningStuck: false, isClosingStuck: false };

const CLOSING_STEPS: readonly (OrderInnerStatus | undefined)[] = [
  OrderInnerStatus.destroyGrid,
  OrderInnerStatus.assetsDeallocation,
  OrderInnerStatus.closePosition,
  OrderInnerStatus.unlockCurrency,
  OrderInnerStatus.cleanUp,
];

const openingSince = (order: ExchangeOrder, last: number | undefined): number | undefined => {
  if (order.state !== ExchangeOrderStatus.submitted) return last;
  if (order.innerStatus === OrderInnerStatus.running) return undefined;
  const grid = getGridInnerOrder(order);
  if (grid?.condition && grid.triggerTime) return grid.triggerTime;
  return grid?.isConditionAndNotTriggered ? last : order.timestamp;
};

const closingSince = (
  { innerStatus }: ExchangeOrder,
  last: number | undefined,
  now: number,
): number | undefined => {
  if (innerStatus === OrderInnerStatus.canceled) return undefined;
  return CLOSING_STEPS.includes(innerStatus) ? now : last;
};

/**
 * Whether a bot has been opening or closing for too long. It stays stuck until it has finished
 * (`since` is undefined).
 */
const isStuck = (since: number | undefined, wasStuck: boolean, now: number): boolean =>
  since !== undefined && (wasStuck || now - since > STUCK_AFTER_MS);

/**
 * Finds out whether the bot is stuck by now. Returns the same object if nothing has changed, so
 * that the card needn't render.
 */
export const checkStuck = (watch: StuckWatch, now: number): StuckWatch => {
  const isOpeningStuck = isStuck(watch.openingSince, watch.isOpeningStuck, now);
  const isClosingStuck = isStuck(watch.closingSince, watch.isClosingStuck, now);
  return isOpeningStuck === watch.isOpeningStuck && isClosingStuck === watch.isClosingStuck
    ? watch
    : { ...watch, isOpeningStuck, isClosingStuck };
};

/**
 * Updates the times when the server has sent a new record of the bot. For a closing bot, the five
 * minutes start again. New prices create a new `order`, too, but with the same `originOrderData`:
 * they change nothing.
 */
export const updateWatch = (watch: StuckWatch, order: ExchangeOrder, now: number): StuckWatch =>
  watch.record === order.originOrderData
    ? watch
    : checkStuck(
        {
          ...watch,
          record: order.originOrderData,
          openingSince: openingSince(order, watch.openingSince),
          closingSince: closingSince(order, watch.closingSince, now),
        },
        now,
      );
