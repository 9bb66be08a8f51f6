import { type BalanceItem, SafeDecimal } from '@kestrelvane/trade_lib';
import { hasSeparateFutures, type KeyBalance } from '../keys/balances/keyBalances';
import { parseSymbolInfo } from '../markets/parseSymbolInfo';
import { ASSET_FUTURE, type AssetBalance } from './portfolioRecords';

/** Adds up the balances of all keys by coin, the most valuable coin first. */
export function assetBalances(keyBalances: readonly KeyBalance[]): AssetBalance[] {
  const assets = new Map<string, { amount: SafeDecimal; usdValue: SafeDecimal }>();
  let grandTotal = new SafeDecimal(0);
  const add = (currency: string, { balance, usdPrice }: BalanceItem) => {
    if (!balance || !usdPrice) return;
    const value = new SafeDecimal(balance).mul(usdPrice);
    const before = assets.get(currency);
    assets.set(currency, {
      amount: new SafeDecimal(before?.amount).add(balance),
      usdValue: value.add(before?.usdValue),
    });
    grandTotal = grandTotal.add(value);
  };
  for (const { keyInfo, balance } of keyBalances) {
    for (const row of balance?.trade ?? []) {
      // Exchanges may name one coin differently, or different coins the same: the operator's INCH is
      // 1INCH elsewhere, and its HOT isn't the HOT of Binance.
      const { exchange } = keyInfo;
      add(parseSymbolInfo({ base: row.currency, exchange }).baseDisplay, row);
    }
    if (hasSeparateFutures(keyInfo)) for (const row of balance?.swap ?? []) add(ASSET_FUTURE, row);
  }
  return Array.from(assets, ([currency, { amount, usdValue }]) => ({
    currency,
    amount: amount.toNumber(),
    usdValue: usdValue.toNumber(),
    percent: grandTotal.greaterThan(0) ? usdValue.div(grandTotal).toNumber() : 0,
  })).sort((one, other) => other.usdValue - one.usdValue);
}
