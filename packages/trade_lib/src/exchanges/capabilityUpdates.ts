import { MARKET_ORDER_SUPPORT_DESC, type MarketOrderSupportDesc } from './marketOrderSupportDesc';

/** The fields of a row that server configuration may replace. Their values aren't merged. */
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

/** Applies server configuration to existing rows, and ignores ids without a row. */
export function mergeCloudMarketDescInfo(
  changesByMarket: Record<string, Partial<MarketOrderSupportDesc>>,
): void {
  for (const [market, changes] of Object.entries(changesByMarket)) {
    const row = MARKET_ORDER_SUPPORT_DESC[market];
    if (!row) continue;
    for (const field of replaceableFields) replaceField(row, field, changes);
  }
}

/** Adds an exchange at the end of the table. An existing row stays unchanged. */
export function addMarketDescInfo(market: string, row: MarketOrderSupportDesc): void {
  MARKET_ORDER_SUPPORT_DESC[market.toLowerCase()] ??= row;
}
