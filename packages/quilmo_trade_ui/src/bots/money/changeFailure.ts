import { ExchangeID, isAnswerLost, type TradeError, TradeUtils } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';

/** What the service says to a change of a bot that it refuses. */
interface BotRefusal extends Partial<Omit<TradeError, 'data'>> {
  /** The pair that can't be traded. */
  data?: { base?: string; quote?: string } | null;
}

const NO_ANSWER: BotRefusal = { code: 'ERR_NETWORK' };

/**
 * Why a running bot could not be changed. Refused prices come as the text of the service's whole
 * answer. A lost answer counts as a network error: no money is lost sight of, and the same change
 * may be made again.
 */
export const changeFailure = (failure: unknown): BotRefusal => {
  if (typeof failure !== 'string') {
    return isAnswerLost(failure) ? NO_ANSWER : { ...(failure as BotRefusal) };
  }
  try {
    return JSON.parse(failure);
  } catch {
    return NO_ANSWER;
  }
};

const wordsOf: ReadonlyMap<unknown, string> = new Map<unknown, string>([
  [-8, 'bot_order_cancel_fail_by_order_canceled_already'],
  // Never answered, or never sent for want of a token.
  ['ERR_NETWORK', 'network_error_retry_later'],
  [-16202, 'account_expired_relogin_content'],
]);
const PAIR_CLOSED: readonly unknown[] = [-50004, -50005];

/** Why a bot goes on as it was, in the user's words. */
export const refusalText = (failure: unknown, $st: Str): string => {
  const { code, message, data } = changeFailure(failure);
  const words = wordsOf.get(code);
  if (words) return $st(words);
  if (PAIR_CLOSED.includes(code) && data?.base && data.quote) {
    const { baseDisplay } = TradeUtils.parseDisplay(data.base, data.quote, ExchangeID.QUILMOV2);
    return $st('fsa_cancel_error_50', { symbol: `${baseDisplay}/${data.quote}` });
  }
  return message || $st('grid_err_error_manual');
};
