import { type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';

/** The wallet service sends figures as numbers or as decimal texts. */
type Figure = DecimalInput;

/** Converts a figure to a number; a missing one is 0. */
export const numberOf = (figure: Figure): number => new SafeDecimal(figure).toNumber();

/** For accounts and coins that a key doesn't have: the wallet service omits them or sends null. */
type Nullable<T> = T | null;

export type ByCoin<T> = Readonly<Record<string, T>>;

export interface PriceRecord {
  full_name?: string;
  price_in_usd?: Figure;
  change_24h_in_usd?: Figure;
  price_in_btc?: Figure;
  change_24h_in_btc?: Figure;
}

export interface CoinRecord {
  free?: Figure;
  used?: Figure;
  total?: Figure;
  unrealized_profit?: Figure;
}

export interface AccountRecord {
  currencies?: Nullable<ByCoin<Nullable<CoinRecord>>>;
}

export interface LoanRecord {
  coin: string;
  principal?: Figure;
  interest?: Figure;
}

export interface FullBalanceRecord {
  prices?: Nullable<ByCoin<PriceRecord>>;
  trade?: Nullable<{
    manual?: Nullable<AccountRecord>;
    bot_strategy?: Nullable<AccountRecord>;
    bot_strategy_loan?: Nullable<{ debts?: Nullable<readonly LoanRecord[]> }>;
  }>;
  finance?: Nullable<{
    swap?: Nullable<AccountRecord & { available_balance?: Figure }>;
    cm_swap?: Nullable<AccountRecord>;
    arbitrage_strategy?: Nullable<AccountRecord>;
    deposit?: Nullable<AccountRecord>;
  }>;
  total?: Nullable<{
    finance_total_in_btc?: Figure;
    finance_total_in_usd?: Figure;
    total_in_btc?: Figure;
    total_in_usd?: Figure;
    trade_total_in_btc?: Figure;
    trade_total_in_usd?: Figure;
  }>;
}
