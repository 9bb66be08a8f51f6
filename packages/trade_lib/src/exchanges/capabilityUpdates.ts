import { MARKET_ORDER_SUPPORT_DESC, type MarketOrderSupportDesc } from './marketOrderSupportDesc';

/** What server configuration may replace in a row, each field as a whole. */
const mergedFields = [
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

/** Brings server configuration into the rows that exist; ids without a row are passed over. */
export function mergeCloudMarketDescInfo(
  changesByMarket: Record<string, Partial<MarketOrderSupportDesc>>,
): void {
  for (const [market, changes] of Object.entries(changesByMarket)) {
    const row = MARKET_ORDER_SUPPORT_DESC[market];
    if (!row) continue;
    for (const field of mergedFields) replaceField(row, field, changes);
  }
}

/** Adds an exchange behind all others; one that is there already stays as it is. */
export function addMarketDescInfo(market: string, row: MarketOrderSupportDesc): void {
  MARKET_ORDER_SUPPORT_DESC[market.toLowerCase()] ??= row;
}
