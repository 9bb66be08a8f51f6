import { type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { TradeErrorConstants } from '../errors/TradeErrorConstants';

/**
 * How much of a leveraged token a user may buy at once (`quota`) and hold in all (`accountQuota`),
 * in USDT.
 */
export interface LeverageCoinInfo {
  quota: number | string;
  accountQuota: number | string;
}

interface Holding {
  leverageCoinInfo: LeverageCoinInfo | undefined;
  baseTotalBalance: number;
}

/**
 * Checks a purchase of a leveraged token. Throws a message when its `cost` would exceed the token's
 * quotas.
 */
export function checkLeverageQuota(
  { leverageCoinInfo, baseTotalBalance }: Holding,
  cost: SafeDecimal,
  price: DecimalInput,
  str: Str,
): void {
  if (!leverageCoinInfo) return;
  const { quota, accountQuota } = leverageCoinInfo;
  if (cost.greaterThan(quota)) {
    throw TradeErrorConstants.tradeCostGreaterThanLeverageAmount(str, quota);
  }
  if (new SafeDecimal(baseTotalBalance).mul(price).plus(cost).greaterThan(accountQuota)) {
    throw TradeErrorConstants.tradeCostGreaterThanLeveragePairLimit(str, accountQuota);
  }
}
