import { isAnswerLost, type TradeError } from '@kestrelvane/trade_lib';

/** What the service says to a change of a bot that it refuses. */
export interface BotRefusal extends Partial<Omit<TradeError, 'data'>> {
  /** The pair that can't be traded. */
  data?: { base?: string; quote?: string } | null;
}

/**
 * Why a running bot could not be changed. Refused prices come as the text of the service's whole
 * answer. A lost answer counts as a network error: no money is lost sight of, and the same change
 * may be made again.
 */
export const changeFailure = (failure: unknown): BotRefusal => {
  if (typeof failure !== 'string') {
    return isAnswerLost(failure) ? { code: 'ERR_NETWORK' } : { ...(failure as BotRefusal) };
  }
  try {
    return JSON.parse(failure);
  } catch {
    return {};
  }
};
