import { ExchangeID, type TradeError, TradeUtils } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';

/** The service's response when it refuses to change a running bot. */
export interface BotRefusal {
  code?: TradeError['code'];
  message?: string | null;
  /** The pair that can't be traded. */
  data?: { base?: string; quote?: string } | null;
}

/**
 * The user's message for a refusal that any change of a running bot can get, such as an ended
 * session; `undefined` for other refusals.
 */
export function botRefusalText({ code, data }: BotRefusal, $st: Str): string | undefined {
  // The service didn't answer, or the request wasn't sent because there was no token.
  if (code === 'ERR_NETWORK') return $st('network_error_retry_later');
  switch (Number(code)) {
    case -16202:
      return $st('account_expired_relogin_content');
    case -50004:
    case -50005: {
      const { base, quote } = data ?? {};
      if (!base || !quote) return undefined;
      const { baseDisplay } = TradeUtils.parseDisplay(base, quote, ExchangeID.QUILMOV2);
      return $st('fsa_cancel_error_50', { symbol: `${baseDisplay}/${quote}` });
    }
    default:
      return undefined;
  }
}
