import { ExchangeID, isRecord, TradeUtils } from '@kestrelvane/trade_lib';
import { failureText } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';

interface Refusal {
  code?: unknown;
  data?: { base?: string; quote?: string } | null;
}

/** Why a basket hasn't been changed: often one of its pairs is closed for a while. */
export const basketRefusalText = (failure: unknown, $st: Str): string => {
  const { code, data }: Refusal = isRecord(failure) ? failure : {};
  if ((code === -50004 || code === -50005) && data?.base && data.quote) {
    const { base, quote } = data;
    const { baseDisplay } = TradeUtils.parseDisplay(base, quote, ExchangeID.QUILMOV2, '');
    return $st('fsa_cancel_error_50', { symbol: `${baseDisplay}/${quote}` });
  }
  return failureText(failure, $st);
};
