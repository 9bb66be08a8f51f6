import {
  type CoinTransferInfo,
  CoinTransferStatus,
  type ExchangeOrder,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';

/**
 * Why money can't be moved between the spot and futures accounts of an arbitrage bot now; undefined
 * when it can.
 */
export const transferBlockReason = (
  { base, baseDisplay, quote }: ExchangeOrder,
  { spotCoins, futureCoins }: CoinTransferInfo,
  $st: Str,
): string | undefined => {
  if (spotCoins.some((pair) => pair.base === base && pair.quote === quote)) {
    return $st('fsa_cancel_error_50', { symbol: `${baseDisplay}/${quote}` });
  }
  const isDisabled = futureCoins.some(
    ({ coin, futureUsdtStatus }) =>
      coin === quote && futureUsdtStatus === CoinTransferStatus.disabled,
  );
  return isDisabled ? $st('fsa_transfer_status_disabled_error') : undefined;
};
