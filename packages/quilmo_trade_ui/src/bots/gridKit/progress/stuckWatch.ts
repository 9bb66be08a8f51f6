import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  getGridInnerOrder,
  OrderInnerStatus,
} from '@kestrelvane/trade_lib';

/** A step that takes longer than this has got stuck. */
const STUCK_AFTER_MS = 5 * 60 * 1000;

/** Watches over a bot that opens or closes; times in milliseconds. */
interface StuckWatch {
  /** The server's record that was heard last. */
  record?: unknown;
  openingSince?: number;
  /** When the last record of a closing bot came. */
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

/** Once stuck, a step stays so until its clock is stopped. */
const isStuck = (since: number | undefined, wasStuck: boolean, now: number): boolean =>
  since !== undefined && (wasStuck || now - since > STUCK_AFTER_MS);

/** What a look at the clock tells: the same watch as long as it tells nothing new. */
export const checkStuck = (watch: StuckWatch, now: number): StuckWatch => {
  const isOpeningStuck = isStuck(watch.openingSince, watch.isOpeningStuck, now);
  const isClosingStuck = isStuck(watch.closingSince, watch.isClosingStuck, now);
  return isOpeningStuck === watch.isOpeningStuck && isClosingStuck === watch.isClosingStuck
    ? watch
    : { ...watch, isOpeningStuck, isClosingStuck };
};

/** Prices renew the card's copy of a bot every second; only the server's own record is news of it. */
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
