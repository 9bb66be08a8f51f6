import { isAnswerLost } from '@kestrelvane/trade_lib';
import { type BotRefusal, botRefusalText } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';

const NO_ANSWER: BotRefusal = { code: 'ERR_NETWORK' };

/**
 * Why a running bot could not be changed. Refused prices come as the text of the service's whole
 * answer. A lost answer counts as a network error: no money is lost sight of, and the same change
 * may be made again.
 */
export const botRefusalOf = (failure: unknown): BotRefusal => {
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
]);

/** Why a bot goes on as it was, in the user's words. */
export const refusalText = (failure: unknown, $st: Str): string => {
  const refusal = botRefusalOf(failure);
  const words = wordsOf.get(refusal.code);
  if (words) return $st(words);
  return botRefusalText(refusal, $st) || refusal.message || $st('grid_err_error_manual');
};
