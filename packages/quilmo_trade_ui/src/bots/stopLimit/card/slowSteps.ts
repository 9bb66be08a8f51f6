import { OrderInnerStatus } from '@kestrelvane/trade_lib';

/** No step of a stop order takes this long. */
const SLOW_AFTER_MS = 60 * 1000;

type Phase = 'opening' | 'closing';

/** Since when a bot opens or closes (times in milliseconds), and what has turned out too slow. */
interface SlowSteps {
  status?: OrderInnerStatus;
  since: Partial<Record<Phase, number>>;
  isSlow: Partial<Record<Phase, boolean>>;
}

export const noSteps: SlowSteps = { since: {}, isSlow: {} };

const { prepare, validate, lockCurrency, createOrder, checking, conditionLock } = OrderInnerStatus;
const { destroyOrder, unlockCurrency, canceled, closed } = OrderInnerStatus;

const begins: Readonly<Record<Phase, readonly (OrderInnerStatus | undefined)[]>> = {
  opening: [prepare, validate, lockCurrency],
  closing: [destroyOrder, unlockCurrency],
};
const ends: typeof begins = {
  opening: [createOrder, checking, conditionLock],
  closing: [canceled, closed],
};

/** The bot has come to another step. */
export const enterStep = (
  steps: SlowSteps,
  status: OrderInnerStatus | undefined,
  now: number,
): SlowSteps => {
  const since = (phase: Phase) => {
    if (begins[phase].includes(status)) return now;
    return ends[phase].includes(status) ? undefined : steps.since[phase];
  };
  return { ...steps, status, since: { opening: since('opening'), closing: since('closing') } };
};

/** What a look at the clock tells. A slow phase stays slow until it has ended. */
export const checkSteps = (steps: SlowSteps, now: number): SlowSteps => {
  const isSlow = (phase: Phase) => {
    const since = steps.since[phase];
    return since !== undefined && (steps.isSlow[phase] || now - since > SLOW_AFTER_MS);
  };
  const next = { opening: isSlow('opening'), closing: isSlow('closing') };
  const isNews =
    next.opening !== Boolean(steps.isSlow.opening) ||
    next.closing !== Boolean(steps.isSlow.closing);
  return isNews ? { ...steps, isSlow: next } : steps;
};
