import type { ExchangeOrderType } from '@kestrelvane/trade_lib';
import { BehaviorSubject, type Observable } from 'rxjs';
import { OrderCardMode } from '../types/orderCardEnums';
import { OrderPairType } from '../types/tradeEnums';

export interface BotFilterInfo {
  /** How much the cards show. */
  cardMode?: OrderCardMode;
  orderPairType: OrderPairType;
  orderType: 'all' | readonly ExchangeOrderType[];
}

export const defaultBotFilterInfo: BotFilterInfo = {
  cardMode: OrderCardMode.fullMode,
  orderPairType: OrderPairType.all,
  orderType: 'all',
};

/** What the bot lists show, shared by all screens until the app ends. */
export class BotFilterProvider {
  static readonly shared = new BotFilterProvider();

  readonly #filter = new BehaviorSubject(defaultBotFilterInfo);

  /** Replaces the whole record: a writer of one field copies the others. */
  setBotFilterInfo(info: BotFilterInfo): void {
    this.#filter.next(info);
  }

  getBotFilterInfo(): Observable<BotFilterInfo> {
    return this.#filter.asObservable();
  }
}
