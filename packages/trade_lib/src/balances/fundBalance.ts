/*
 * Converts a fund record into the row for screens. Amounts become `SafeDecimal` objects, not the
 * plain numbers of the other balance rows, so callers must convert them before mixing the two.
 */
import type { WireNumber } from '../checks/wireValues';
import { SafeDecimal } from '../numbers/SafeDecimal';
import type { CoinPrices, FundBalanceItem } from './FullBalance';

export interface FundRecord {
  /** The code of the fund, which begins with its coin: "BTC_…". */
  coin: string;
  free?: WireNumber;
  frozen?: WireNumber;
  cost?: WireNumber;
  price?: WireNumber;
  total_profit?: WireNumber;
  part_sell?: boolean;
}

/**
 * Takes the text before the first underscore; a code without one is returned whole.
 */
export const fundCurrency = ({ coin }: FundRecord): string => coin.split('_')[0] ?? coin;

/**
 * `prices` must belong to the coin that `fundCurrency` gives. The full name depends on that coin
 * alone: 'Bitcoin' for BTC, 'Tether' for the rest.
 */
export function readFund(record: FundRecord, prices: CoinPrices): FundBalanceItem {
  const currency = fundCurrency(record);
  return {
    fundCode: record.coin,
    fundCurrency: currency,
    fullName: currency === 'BTC' ? 'Bitcoin' : 'Tether',
    available: new SafeDecimal(record.free),
    frozen: new SafeDecimal(record.frozen),
    cost: new SafeDecimal(record.cost),
    partSell: record.part_sell ?? false,
    price: new SafeDecimal(record.price),
    profit: new SafeDecimal(record.total_profit),
    ...prices,
  };
}
