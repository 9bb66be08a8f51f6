/*
 * Converts pushed changes of balances and loans into rows with numeric amounts. A list that is
 * absent from the push stays undefined in the result, so a receiver can tell "unchanged" from an
 * empty list.
 */
import { BALANCE_TYPE, type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';
import { type CoinPrices, NO_PRICES } from '../wallet/BalanceItem';
import { numberOf } from '../wallet/balanceRecord';

interface PushedCoin {
  coin: string;
  free?: DecimalInput;
  frozen?: DecimalInput;
}

interface PushedLoan {
  coin: string;
  principal?: DecimalInput;
  interest?: DecimalInput;
}

/** A push contains only the lists that changed. */
export interface BalanceFrameData {
  balance?: readonly PushedCoin[];
  loan?: readonly PushedLoan[];
}

/**
 * Name and prices are only placeholders in a pushed row, so copying the whole row over a loaded
 * one would erase the known values.
 */
interface PushedBalanceRow extends CoinPrices {
  balanceType: typeof BALANCE_TYPE.TRADE;
  currency: string;
  available: number;
  frozen: number;
  balance: number;
  fullName: string;
}

interface PushedDebtRow extends CoinPrices {
  currency: string;
  total: number;
  principal: number;
  interest: number;
  fullName: string;
}

/** The balances and loans that have changed. Their prices are 0, since pushes contain none. */
export interface BalancePushData {
  tradeBalance?: PushedBalanceRow[];
  debtBalance?: PushedDebtRow[];
}

/**
 * The sums go through `SafeDecimal`, since figures may be texts: '1' and '0.5' give 1.5, where `+`
 * would join them to '10.5'.
 */
export const parseBalanceData = ({ balance, loan }: BalanceFrameData): BalancePushData => ({
  tradeBalance: balance?.map(({ coin, free, frozen }) => ({
    balanceType: BALANCE_TYPE.TRADE,
    currency: coin,
    available: numberOf(free),
    frozen: numberOf(frozen),
    balance: SafeDecimal.add(free, frozen).toNumber(),
    fullName: '',
    ...NO_PRICES,
  })),
  debtBalance: loan?.map(({ coin, principal, interest }) => ({
    currency: coin,
    total: SafeDecimal.add(principal, interest).toNumber(),
    principal: numberOf(principal),
    interest: numberOf(interest),
    fullName: '',
    ...NO_PRICES,
  })),
});
