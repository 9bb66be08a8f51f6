import {
  type ExchangeOrder,
  ExchangeOrderType,
  SmartTradeType,
  SymbolStatus,
} from '@kestrelvane/trade_lib';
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

const { gridFuture, fsa, cm_fsa } = ExchangeOrderType;
const POSITION_HOLDERS: readonly ExchangeOrderType[] = [gridFuture, fsa, cm_fsa];

/**
 * The option that is always preselected for some bots. A choice made for the coins of another bot
 * would be dangerous there. Undefined for all other bots.
 */
const fixedOption = ({
  orderType,
  exchangeSmartTradeOrder,
}: ExchangeOrder): CoinsOption | undefined => {
  // Without its bot, a leveraged position has no stop loss.
  if (POSITION_HOLDERS.includes(orderType)) return 'convert';
  // The user owned these coins before, and wanted to sell them only at a better price.
  const isTrailingSale =
    exchangeSmartTradeOrder?.smartType === SmartTradeType.smart_trade_sell_only;
  return isTrailingSale ? 'keep' : undefined;
};

const { normal, MaintainedWithoutForbidden, MaintainedAndForbidden } = SymbolStatus;

/**
 * What the user can choose for the coins of a bot that is about to stop. Depends on the bot, and on
 * whether its pair can be traded.
 */
interface ChoiceRules {
  /**
   * Whether the pair is closed. Nothing can be sold or bought then, so the coins can only be kept.
   */
  isPairClosed: boolean;
  /** The option that is preselected, whatever the user chose last time. */
  preselected?: CoinsOption;
  /** Whether the last choice is preselected, and the new one stored for the next bot. */
  remembersChoice: boolean;
  /**
   * Whether a second dialog asks before coins are converted, because trading may be expensive now.
   */
  asksTwice: boolean;
}

export const choiceRules = (order: ExchangeOrder, status?: SymbolStatus): ChoiceRules => {
  const isFuture = order.orderType === gridFuture;
  const isPairClosed = status === MaintainedAndForbidden && !isFuture;
  const isMaintained = status === MaintainedWithoutForbidden;
  const preselected = isPairClosed ? 'keep' : fixedOption(order);
  return {
    isPairClosed,
    preselected,
    remembersChoice: !preselected && (status === normal || isMaintained),
    asksTwice: isMaintained && !isFuture,
  };
};
