import { OrderInnerStatus } from '@kestrelvane/trade_lib';

/** A stop order that takes longer than this to open or close is stuck. */
const SLOW_AFTER_MS = 60 * 1000;

type Phase = 'opening' | 'closing';

/**
 * Since when a bot has been opening or closing, in milliseconds, and which of these phases is too
 * slow.
 */
interface SlowSteps {
  status?: OrderInnerStatus;
  since: Partial<Record<Phase, number>>;
  isSlow: Partial<Record<Phase, boolean>>;
}

export const noSteps: SlowSteps = { since: {}, isSlow: {} };

const { prepare, validate, lockCurrency, createOrder, checking, conditionLock } = OrderInnerStatus;
const { destroyOrder, unlockCurrency, canceled, closed } = OrderInnerStatus;

/** The service's steps with which a stop order begins to open or to close. */
const startSteps: Readonly<Record<Phase, readonly (OrderInnerStatus | undefined)[]>> = {
  opening: [prepare, validate, lockCurrency],
  closing: [destroyOrder, unlockCurrency],
};
/** The service's steps at which a stop order has finished opening or closing. */
const endSteps: typeof startSteps = {
  opening: [createOrder, checking, conditionLock],
  closing: [canceled, closed],
};

export const enterStep = (
  steps: SlowSteps,
  status: OrderInnerStatus | undefined,
  now: number,
): SlowSteps => {
  const since = (phase: Phase) => {
    if (startSteps[phase].includes(status)) return now;
    return endSteps[phase].includes(status) ? undefined : steps.since[phase];
  };
  return { ...steps, status, since: { opening: since('opening'), closing: since('closing') } };
};

/**
 * Checks whether a stop order is too slow in opening or closing at the time `now`. It counts as
 * slow until it has finished.
 */
export const checkSteps = (steps: SlowSteps, now: number): SlowSteps => {
  const isSlow = (phase: Phase) => {
    const since = steps.since[phase];
    return since !== undefined && (steps.isSlow[phase] || now - since > SLOW_AFTER_MS);
  };
  const next = { opening: isSlow('opening'), closing: isSlow('closing') };
  const hasChanged =
    next.opening !== Boolean(steps.isSlow.opening) ||
    next.closing !== Boolean(steps.isSlow.closing);
  return hasChanged ? { ...steps, isSlow: next } : steps;
};
