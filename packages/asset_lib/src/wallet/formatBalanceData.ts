import {
  type ApiKeyInfo,
  coinNameLookup,
  coinRows,
  type DecimalInput,
  getTradeDependencyInstance,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import {
  BALANCE_TYPE_V2,
  type BalanceItem,
  type BalanceTotals,
  type DebtRow,
  type FullBalanceV2,
} from './BalanceItem';
import {
  type AccountRecord,
  type CoinRecord,
  type FullBalanceRecord,
  type LoanRecord,
  numberOf,
} from './balanceRecord';

/** The wallet service's row for coins without a name. It is left out of the spot account. */
const NAMELESS = 'Cointype_NA';

/**
 * Adds up the user's own coins and those of bots. Only the user's own are available for new orders.
 */
function mergeAccounts(trade: FullBalanceRecord['trade']) {
  // The service sends both parts, even to users without bots.
  if (!trade?.manual || !trade.bot_strategy) return {};
  const userCoins = trade.manual.currencies ?? {};
  const botCoins = trade.bot_strategy.currencies ?? {};
  return Object.fromEntries(
    Object.keys({ ...userCoins, ...botCoins }).map((coin): [string, CoinRecord] => [
      coin,
      {
        free: userCoins[coin]?.free,
        total: SafeDecimal.add(userCoins[coin]?.total, botCoins[coin]?.total),
      },
    ]),
  );
}

const readTotals = (total: FullBalanceRecord['total']): BalanceTotals => ({
  financeTotalInBTC: numberOf(total?.finance_total_in_btc),
  financeTotalInUSD: numberOf(total?.finance_total_in_usd),
  totalInBTC: numberOf(total?.total_in_btc),
  totalInUSD: numberOf(total?.total_in_usd),
  tradeTotalInBTC: numberOf(total?.trade_total_in_btc),
  tradeTotalInUSD: numberOf(total?.trade_total_in_usd),
});

/** Converts the wallet service's response. Throws without data, so that the request is retried. */
export function formatBalanceData(
  { data }: { data?: FullBalanceRecord | null },
  apiKey: Pick<ApiKeyInfo, 'market'>,
): FullBalanceV2 {
  if (!data) throw new Error('the balance answer holds no data');
  const { prices, trade, finance, total } = data;
  const nameOf = coinNameLookup(getTradeDependencyInstance().getMarketSymbol(apiKey.market));

  const commonFields = (coin: string) => {
    const price = prices?.[coin];
    return {
      currency: coin,
      currencyAlias: nameOf(coin),
      fullName: price?.full_name ?? coin,
      usdPrice: numberOf(price?.price_in_usd),
      usdChangePercent: numberOf(price?.change_24h_in_usd),
      btcPrice: numberOf(price?.price_in_btc),
      btcChangePercent: numberOf(price?.change_24h_in_btc),
    };
  };
  const readRows = (
    account: AccountRecord | null | undefined,
    balanceType: BALANCE_TYPE_V2,
    freeOf = (record: CoinRecord, _coin: string): DecimalInput => record.free,
  ): BalanceItem[] =>
    coinRows(account?.currencies).map(([coin, record]) => ({
      ...commonFields(coin),
      balanceType,
      available: numberOf(freeOf(record, coin)),
      frozen: SafeDecimal.sub(record.total, freeOf(record, coin)).toNumber(),
      balance: numberOf(record.total),
    }));
  const readFutures: typeof readRows = (account, balanceType, freeOf) =>
    readRows(account, balanceType, freeOf).map((row) => ({
      ...row,
      unrealizedProfit: numberOf(account?.currencies?.[row.currency]?.unrealized_profit),
    }));
  const readLoan = ({ coin, principal, interest }: LoanRecord): DebtRow => ({
    ...commonFields(coin),
    balanceType: BALANCE_TYPE_V2.DEBT,
    total: SafeDecimal.add(principal, interest).toNumber(),
    principal: numberOf(principal),
    interest: numberOf(interest),
  });

  return {
    trade: readRows({ currencies: mergeAccounts(trade) }, BALANCE_TYPE_V2.TRADE).filter(
      ({ currency }) => currency !== NAMELESS,
    ),
    debt: (trade?.bot_strategy_loan?.debts ?? []).map(readLoan),
    // The available USDT is not the `free` of its row, but the `available_balance` of the whole
    // futures account: open positions lock USDT as margin.
    swap: readFutures(finance?.swap, BALANCE_TYPE_V2.SWAP, (record, coin) =>
      coin === 'USDT' ? finance?.swap?.available_balance : record.free,
    ),
    assetExcludeBot: readRows(trade?.manual, BALANCE_TYPE_V2.TRADE),
    cmSwap: readFutures(finance?.cm_swap, BALANCE_TYPE_V2.CM_SWAP),
    arbitrageStrategy: readRows(finance?.arbitrage_strategy, BALANCE_TYPE_V2.ARBITRAGE_STRATEGY),
    deposit: readRows(finance?.deposit, BALANCE_TYPE_V2.DEPOSIT, () => 0),
    total: readTotals(total),
  };
}
