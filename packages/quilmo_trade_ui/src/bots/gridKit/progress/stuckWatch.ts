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

/** Since when a bot has been opening or closing, in milliseconds, and whether it is stuck. */
interface StuckWatch {
  /** The last record that the server sent. */
  record?: unknown;
  openingSince?: number;
  /** When the last record of a closing bot arrived. */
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

/** A stuck bot stays stuck until `since` is reset. */
const isStuck = (since: number | undefined, wasStuck: boolean, now: number): boolean =>
  since !== undefined && (wasStuck || now - since > STUCK_AFTER_MS);

/**
 * Checks whether the bot is stuck by now. Returns the same object when nothing has changed, which
 * saves a render.
 */
export const checkStuck = (watch: StuckWatch, now: number): StuckWatch => {
  const isOpeningStuck = isStuck(watch.openingSince, watch.isOpeningStuck, now);
  const isClosingStuck = isStuck(watch.closingSince, watch.isClosingStuck, now);
  return isOpeningStuck === watch.isOpeningStuck && isClosingStuck === watch.isClosingStuck
    ? watch
    : { ...watch, isOpeningStuck, isClosingStuck };
};

/**
 * Reads the times again when the server has sent a new record, which restarts the time limit of a
 * closing bot. New prices only copy the order: its `originOrderData` stays the same.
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
