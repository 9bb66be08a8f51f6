import { ExchangeID, type TradeError, TradeUtils } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';

/** What the service says to a change of a running bot that it refuses. */
export interface BotRefusal {
  code?: TradeError['code'];
  message?: string | null;
  /** The pair that can't be traded. */
  data?: { base?: string; quote?: string } | null;
}

/** What can stand against any such change, in the user's words; nothing for the rest. */
export function botRefusalText({ code, data }: BotRefusal, $st: Str): string | undefined {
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
