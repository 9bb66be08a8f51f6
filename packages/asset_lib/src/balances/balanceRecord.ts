/*
 * Describes the wallet service's record of one key: prices, accounts and totals, with amounts
 * listed by coin. Nearly every field is optional, so readers have to handle missing accounts as
 * well as missing figures.
 */
import type { DecimalInput } from '@kestrelvane/trade_lib';

/** The wallet service sends figures as numbers or as decimal texts, and may leave any part out. */
type Figure = DecimalInput;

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
  currencies?: ByCoin<CoinRecord>;
}

/**
 * Loans come as a list and not by coin, so the type allows several loans of the same coin.
 */
export interface LoanRecord {
  coin: string;
  principal?: Figure;
  interest?: Figure;
}

/** All accounts of one key. */
export interface FullBalanceRecord {
  prices?: ByCoin<PriceRecord>;
  trade?: {
    manual?: AccountRecord;
    bot_strategy?: AccountRecord;
    bot_strategy_loan?: { debts?: readonly LoanRecord[] };
  };
  finance?: {
    /**
     * `available_balance` belongs to the account as a whole, beside the `free` of each coin.
     */
    swap?: AccountRecord & { available_balance?: Figure };
    cm_swap?: AccountRecord;
    arbitrage_strategy?: AccountRecord;
    deposit?: AccountRecord;
  };
  total?: {
    finance_total_in_btc?: Figure;
    finance_total_in_usd?: Figure;
    total_in_btc?: Figure;
    total_in_usd?: Figure;
    trade_total_in_btc?: Figure;
    trade_total_in_usd?: Figure;
  };
}
