import { type ExchangeOrder, ExchangeOrderType, SymbolStatus } from '@kestrelvane/trade_lib';
import { map, type Observable } from 'rxjs';
import { LocalStorageKeys, LocalStorageTool } from '../../../kit/host/LocalStorageTool';
import type { CoinsOption, EarnDirection } from './coinsQuestion';

/** The user's last choice is kept apart for bots whose coins are sold and for those that buy back. */
const memory = {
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
  const { key, convert, keep } = memory[direction];
  return LocalStorageTool.get(key, convert).pipe(
    map((stored) => (stored === keep ? 'keep' : 'convert')),
  );
};

export const storeChoice = (direction: EarnDirection, option: CoinsOption): void => {
  const words = memory[direction];
  LocalStorageTool.set(words.key, words[option]);
};

const { normal, MaintainedWithoutForbidden, MaintainedAndForbidden } = SymbolStatus;

/** How the state of the bot's pair narrows the choice. */
interface ChoiceTerms {
  /** Nothing can be sold or bought: only keeping the coins is left. */
  isPairClosed: boolean;
  /** The choice of last time is proposed. */
  proposesLast: boolean;
  isRemembered: boolean;
  /** Trading now may cost dearly, so the user is asked twice before anything is converted. */
  asksTwice: boolean;
}

export const choiceTerms = (order: ExchangeOrder, status?: SymbolStatus): ChoiceTerms => {
  const isFuture = order.orderType === ExchangeOrderType.gridFuture;
  const isMaintained = status === MaintainedWithoutForbidden;
  return {
    isPairClosed: status === MaintainedAndForbidden && !isFuture,
    proposesLast: status === normal || isMaintained,
    isRemembered: status === normal || (isMaintained && !isFuture),
    asksTwice: isMaintained && !isFuture,
  };
};
