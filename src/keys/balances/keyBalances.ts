import {
  type BalanceItem,
  ExchangeID,
  type FullBalance,
  SafeDecimal,
  State,
} from '@kestrelvane/trade_lib';
import type { KeyInfo } from '../../store/AppStoreState';
import type { KeyResults } from '../pollKeys';

export interface KeyBalance {
  keyInfo: KeyInfo;
  /** State of the request for the balance; `ING` (running) until the first answer. */
  state: State;
  balance?: FullBalance;
  /** Whether the key has not answered for a while. */
  isLate: boolean;
  /** The value of the balance in US dollars; 0 without a balance. */
  total: number;
}

/**
 * Whether the key's exchange can't return the balance of a whole account. Bitget returns only the
 * balance for one pair.
 */
export const isBalanceUnsupported = ({ exchange }: Pick<KeyInfo, 'exchange'>): boolean =>
  exchange === ExchangeID.BITGET;

/**
 * Whether the balance and its prices may be of another day: they are stored until the key answers.
 * Such a balance has no profit since midnight.
 */
export const isBalanceOld = ({ balance, state, isLate }: KeyBalance): boolean =>
  balance !== undefined && (state !== State.DONE || isLate);

/**
 * Whether screens must say that a balance of these keys doesn't arrive. Expired keys have a mark of
 * their own.
 */
export const hasLateKey = (keyBalances: readonly KeyBalance[]): boolean =>
  keyBalances.some(({ keyInfo, isLate }) => isLate && !keyInfo.isExpired);

/**
 * Whether the exchange reports futures balances apart from spot balances. FTX repeats the spot rows
 * among the futures rows, and adding both would count coins twice.
 */
export const hasSeparateFutures = ({ exchange }: KeyInfo): boolean => exchange !== ExchangeID.FTX;

/** The total value of a balance's rows in US dollars. A coin without a price adds nothing. */
export const worthOf = (rows: readonly BalanceItem[]): SafeDecimal =>
  rows.reduce(
    (sum, { balance, usdPrice }) => sum.add(new SafeDecimal(balance).mul(usdPrice)),
    new SafeDecimal(0),
  );

const totalOf = (keyInfo: KeyInfo, { trade, swap }: FullBalance): number => {
  const spot = worthOf(trade);
  return (hasSeparateFutures(keyInfo) ? spot.add(worthOf(swap)) : spot).toNumber();
};

/** One entry for each key, the largest balance first. */
export const listKeyBalances = (
  keyInfos: readonly KeyInfo[],
  results: KeyResults<FullBalance>,
): KeyBalance[] =>
  keyInfos
    .map((keyInfo) => {
      const initialState = isBalanceUnsupported(keyInfo) ? State.DONE : State.ING;
      const result = results.get(keyInfo.key_id);
      const { state = initialState, answer: balance, isLate = false } = result ?? {};
      return { keyInfo, state, balance, isLate, total: balance ? totalOf(keyInfo, balance) : 0 };
    })
    .sort((one, other) => other.total - one.total);
