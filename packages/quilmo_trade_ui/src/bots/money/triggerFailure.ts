import type { TradeError } from '@kestrelvane/trade_lib';

type Failure = Partial<TradeError>;

/**
 * Why a price that a bot waits for could not be changed. A refusal comes as the text of the
 * service's whole answer. No money is lost sight of, whatever has failed.
 */
export const triggerFailure = (failure: unknown): Failure => {
  if (typeof failure !== 'string') return { ...(failure as Failure) };
  try {
    return JSON.parse(failure);
  } catch {
    return {};
  }
};
