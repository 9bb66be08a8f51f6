/*
 * Loads the user's bots with today's profits and turns the service's record into a summary for
 * display. The request is made as the signed-in user; its answer goes through convertBotAssets,
 * which sorts the bots, takes names from the adapter's symbolMap and adds each bot's share of the
 * total investment. Numbers arrive as WireNumber and pass through numberOrZero before any
 * arithmetic.
 */
import { map, type Observable } from 'rxjs';
import { numberOrZero, type WireNumber } from '../checks/wireValues';
import type { AdapterState } from '../context/AdapterContext';
import { hosts } from '../http/serviceCalls';
import { getAsUser } from '../http/userRequests';
import { SafeDecimal } from '../numbers/SafeDecimal';

export interface TodayBotAsset {
  assetsTotalInUSD: number;
  base: string;
  quote: string;
  baseDisplay: string;
  kvOrderId: string;
  kvOrderType: string;
  exchange: string;
  investment: number;
  profitToday: number;
  /** The investment in this bot, in percent of the investments in all bots. */
  investPercent: number;
  historyProfit: number;
  subKvOrderType?: string;
  isLeverage: boolean;
}

export interface TodayAssetSummary {
  /** The bots, sorted by investment, with the largest first. */
  botAssets: TodayBotAsset[];
  initAssets: number;
  withdraw: number;
  deposit: number;
}

interface BotAssetRecord {
  kv_order_id: string;
  kv_order_type: string;
  exchange: string;
  base: string;
  quote: string;
  investment: WireNumber;
  assets_total_in_usd: WireNumber;
  profit_today: WireNumber;
  total_profit: WireNumber;
  kv_order_data?: {
    kv_order_sub_type?: string | null;
    portfolio?: readonly { base: string; is_deleted?: boolean }[] | null;
    user_order_name?: string | null;
  } | null;
}

interface TodayAssetsRecord {
  bot_assets?: readonly BotAssetRecord[] | null;
  init_assets: WireNumber;
  withdraw: WireNumber;
  deposit: WireNumber;
}

type Names = Pick<TodayBotAsset, 'base' | 'baseDisplay' | 'isLeverage'>;

/**
 * Rebalance bots hold several coins, so their names are built from the portfolio; other bots use
 * the record's own base. A pair that symbolMap doesn't know falls back to the raw coin name and
 * counts as not leveraged.
 */
function namesOf({ symbolMap }: AdapterState, record: BotAssetRecord): Names {
  const { base, quote, kv_order_type, kv_order_data } = record;
  const symbol = symbolMap.get(`${base}_${quote}`);
  const isLeverage = symbol?.isLeverage ?? false;
  if (kv_order_type !== 'smart_rebalance') {
    return { base, baseDisplay: symbol?.baseDisplay ?? base, isLeverage };
  }
  // Coins removed from the portfolio stay in the record with is_deleted set. With BTC, a deleted
  // ETH and SOL, base becomes BTC/SOL.
  const coins = (kv_order_data?.portfolio ?? []).filter((coin) => !coin.is_deleted);
  const displayNames = coins.map(
    (coin) => symbolMap.get(`${coin.base}_USDT`)?.baseDisplay ?? coin.base,
  );
  return {
    base: coins.map((coin) => coin.base).join('/'),
    baseDisplay: kv_order_data?.user_order_name ?? displayNames.join('/'),
    isLeverage,
  };
}

/**
 * Each investment in percent of their sum. The last one takes the rounding error, so they add up to
 * 100.
 */
export function percentagesOf(investments: readonly number[]): number[] {
  const total = SafeDecimal.sum(0, ...investments);
  // Avoids a division by zero when there are no bots or nothing is invested. The shares are then 0
  // and don't add up to 100.
  if (total.isZero()) return investments.map(() => 0);
  // Rounding down keeps the sum of the shares from exceeding 100 for investments that aren't
  // negative, so the remainder below isn't negative either. Decimal arithmetic keeps 0.29 of 1 at
  // 29, where floating point would fall just short and be cut to 28.99.
  const percentages = investments.map((investment) =>
    SafeDecimal.div(investment, total).times(100).toDecimalPlaces(2, SafeDecimal.ROUND_DOWN),
  );
  // For three equal investments the shares are 33.33 each, the remainder is 0.01, and the last
  // share becomes 33.34.
  const remainder = SafeDecimal.sub(100, SafeDecimal.sum(0, ...percentages));
  return percentages.map((percentage, index) =>
    (index === percentages.length - 1 ? percentage.add(remainder) : percentage).toNumber(),
  );
}

function convertBotAssets(api: AdapterState, records: readonly BotAssetRecord[]): TodayBotAsset[] {
  // Converting before sorting gives the comparator real numbers. Since map returns a new array,
  // the sort leaves the caller's records in their order.
  const sorted = records
    .map((record) => ({ record, investment: numberOrZero(record.investment) }))
    .sort((a, b) => b.investment - a.investment);
  // The shares match the bots by index, so they must be computed from the sorted list. The
  // rounding remainder thus goes to the bot with the smallest investment.
  const percentages = percentagesOf(sorted.map(({ investment }) => investment));
  return sorted.map(({ record, investment }, index) => ({
    ...namesOf(api, record),
    quote: record.quote,
    kvOrderId: record.kv_order_id,
    kvOrderType: record.kv_order_type,
    exchange: record.exchange,
    investment,
    investPercent: percentages[index] ?? 0,
    assetsTotalInUSD: numberOrZero(record.assets_total_in_usd),
    profitToday: numberOrZero(record.profit_today),
    historyProfit: numberOrZero(record.total_profit),
    subKvOrderType: record.kv_order_data?.kv_order_sub_type ?? undefined,
  }));
}

export function queryCurrentDayProfitAndLoss(api: AdapterState): Observable<TodayAssetSummary> {
  return getAsUser<TodayAssetsRecord>(`${hosts().TRADE_HOST}/assets/today`).pipe(
    map(({ bot_assets, init_assets, withdraw, deposit }) => ({
      botAssets: convertBotAssets(api, bot_assets ?? []),
      initAssets: numberOrZero(init_assets),
      withdraw: numberOrZero(withdraw),
      deposit: numberOrZero(deposit),
    })),
  );
}
