import { isAnswerLost, isRecordWith, isText } from '@kestrelvane/trade_lib';
import { type BotRefusal, botRefusalText } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';

const NO_ANSWER: BotRefusal = { code: 'ERR_NETWORK' };

const isBotRefusal = isRecordWith<BotRefusal>({});

const parseRefusal = (json: string): BotRefusal => {
  try {
    const answer: unknown = JSON.parse(json);
    return isBotRefusal(answer) ? answer : NO_ANSWER;
  } catch {
    return NO_ANSWER;
  }
};

/**
 * Reads why the service rejected the change of a running bot. When it rejected a price, `failure`
 * is its whole response as JSON text. A lost response counts as a network error: no money can get
 * lost, and the user can make the same change again.
 */
export const botRefusalOf = (failure: unknown): BotRefusal => {
  if (isText(failure)) return parseRefusal(failure);
  if (isAnswerLost(failure)) return NO_ANSWER;
  // The copy of an `Error` lacks its message, which is not meant for users.
  return isBotRefusal(failure) ? { ...failure } : {};
};

const ALREADY_STOPPED_CODE = -8;

/** Explains to the user why a bot wasn't changed. */
export const refusalText = (failure: unknown, $st: Str): string => {
  const refusal = botRefusalOf(failure);
  if (refusal.code === ALREADY_STOPPED_CODE) {
    return $st('bot_order_cancel_fail_by_order_canceled_already');
  }
  const serviceText = isText(refusal.message) ? refusal.message : undefined;
  return botRefusalText(refusal, $st) || serviceText || $st('grid_err_error_manual');
};
