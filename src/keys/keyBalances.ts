import {
  type BalanceItem,
  ExchangeID,
  type FullBalance,
  SafeDecimal,
  State,
} from '@kestrelvane/trade_lib';
import type { KeyInfo } from '../store/keyInfoSlice';

/** What one imported key holds, as far as it is known. */
export interface KeyBalance {
  keyInfo: KeyInfo;
  /** ING until the first answer. */
  state: State;
  balance?: FullBalance;
  /** In US dollars; 0 without a balance. */
  total: number;
}

/** This exchange has no call for the balance of a whole account. */
export const isBalanceUnsupported = ({ exchange }: KeyInfo): boolean =>
  exchange === ExchangeID.BITGET;

/** The futures rows of this exchange repeat its spot rows. */
export const hasSeparateFutures = ({ exchange }: KeyInfo): boolean => exchange !== ExchangeID.FTX;

/** In US dollars. A coin without a price adds nothing. */
export const worthOf = (rows: readonly BalanceItem[]): SafeDecimal =>
  rows.reduce(
    (sum, { balance, usdPrice }) => sum.add(new SafeDecimal(balance).mul(usdPrice)),
    new SafeDecimal(0),
  );

const totalOf = (keyInfo: KeyInfo, { trade, swap }: FullBalance): number => {
  const spot = worthOf(trade);
  return (hasSeparateFutures(keyInfo) ? spot.add(worthOf(swap)) : spot).toNumber();
};

/** One row for each key, the richest first. */
export function listKeyBalances(
  keyInfos: readonly KeyInfo[],
  states: ReadonlyMap<string, State>,
  balances: ReadonlyMap<string, FullBalance>,
): KeyBalance[] {
  return keyInfos
    .map((keyInfo) => {
      const balance = balances.get(keyInfo.key_id);
      return {
        keyInfo,
        state:
          states.get(keyInfo.key_id) ?? (isBalanceUnsupported(keyInfo) ? State.DONE : State.ING),
        balance,
        total: balance ? totalOf(keyInfo, balance) : 0,
      };
    })
    .sort((one, other) => other.total - one.total);
}
