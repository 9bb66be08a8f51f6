import { MARKET_ORDER_SUPPORT_DESC, type MarketOrderSupportDesc } from './marketOrderSupportDesc';

/**
 * The fields of the capability table that configuration from the server may change. A new value
 * replaces the old one completely.
 */
const replaceableFields = [
  'webSocket',
  'support',
  'useCloud',
  'feeRate',
  'portfolio',
  'importCheckTradePermission',
  'futureTag',
  'supportStopLoss',
] as const satisfies readonly (keyof MarketOrderSupportDesc)[];

function replaceField<K extends keyof MarketOrderSupportDesc>(
  row: MarketOrderSupportDesc,
  field: K,
  changes: Partial<MarketOrderSupportDesc>,
): void {
  const value = changes[field];
  if (value !== undefined) row[field] = value;
}

/**
 * Changes the capability table as the server's configuration says. Ignores exchanges that the table
 * doesn't contain.
 */
export function mergeCloudMarketDescInfo(
  changesByMarket: Record<string, Partial<MarketOrderSupportDesc>>,
): void {
  for (const [market, changes] of Object.entries(changesByMarket)) {
    const row = MARKET_ORDER_SUPPORT_DESC[market];
    if (!row) continue;
    for (const field of replaceableFields) replaceField(row, field, changes);
  }
}

/**
 * Adds an exchange at the end of the capability table. Does nothing if the table contains it
 * already.
 */
export function addMarketDescInfo(market: string, row: MarketOrderSupportDesc): void {
  MARKET_ORDER_SUPPORT_DESC[market.toLowerCase()] ??= row;
}
