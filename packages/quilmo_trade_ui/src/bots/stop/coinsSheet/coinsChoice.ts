import { type ExchangeOrder, ExchangeOrderType, SymbolStatus } from '@kestrelvane/trade_lib';
import { map, type Observable } from 'rxjs';
import { LocalStorageKeys, LocalStorageTool } from '../../../kit/host/LocalStorageTool';
import type { CoinsOption, EarnDirection } from './coinsQuestion';

/**
 * Where the user's last choice between converting and keeping a bot's coins is stored. Bots that
 * sell their coins and bots that buy coins back have separate choices.
 */
const storage = {
  sell: {
    key: LocalStorageKeys.GridProCancelConverToEarnCoinBulish,
    convert: 'sell',
    keep: 'noSell',
  },
  buy: {
    key: LocalStorageKeys.GridProCancelConverToEarnCoinBearish,
    convert: 'buy',
    keep: 'noBuy',
  },
} as const;

export const readChoice = (direction: EarnDirection): Observable<CoinsOption> => {
  const { key, convert, keep } = storage[direction];
  return LocalStorageTool.get(key, convert).pipe(
    map((stored) => (stored === keep ? 'keep' : 'convert')),
  );
};

export const storeChoice = (direction: EarnDirection, option: CoinsOption): void => {
  const stored = storage[direction];
  LocalStorageTool.set(stored.key, stored[option]);
};

const { normal, MaintainedWithoutForbidden, MaintainedAndForbidden } = SymbolStatus;

/**
 * What the user can choose for the coins of a bot that is about to stop. Depends on whether the
 * bot's pair can be traded.
 */
interface ChoiceRules {
  /**
   * Whether the pair is closed. Nothing can be sold or bought then, so the coins can only be kept.
   */
  isPairClosed: boolean;
  preselectsLast: boolean;
  isRemembered: boolean;
  /**
   * Whether a second dialog asks before coins are converted, because trading may be expensive now.
   */
  asksTwice: boolean;
}

export const choiceRules = (order: ExchangeOrder, status?: SymbolStatus): ChoiceRules => {
  const isFuture = order.orderType === ExchangeOrderType.gridFuture;
  const isMaintained = status === MaintainedWithoutForbidden;
  return {
    isPairClosed: status === MaintainedAndForbidden && !isFuture,
    preselectsLast: status === normal || isMaintained,
    isRemembered: status === normal || (isMaintained && !isFuture),
    asksTwice: isMaintained && !isFuture,
  };
};
