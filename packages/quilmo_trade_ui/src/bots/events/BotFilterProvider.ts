import type { ExchangeOrderType } from '@kestrelvane/trade_lib';
import { BehaviorSubject, type Observable } from 'rxjs';
import { OrderCardMode } from '../types/orderCardEnums';
import { OrderPairType } from '../types/tradeEnums';

export interface BotFilterInfo {
  cardMode?: OrderCardMode;
  orderPairType: OrderPairType;
  orderType: 'all' | readonly ExchangeOrderType[];
}

export const defaultBotFilterInfo: BotFilterInfo = {
  cardMode: OrderCardMode.fullMode,
  orderPairType: OrderPairType.all,
  orderType: 'all',
};

/**
 * Holds which bots the lists show, and how. All screens share this filter until the app is closed.
 */
export class BotFilterProvider {
  static readonly shared = new BotFilterProvider();

  readonly #filter = new BehaviorSubject(defaultBotFilterInfo);

  /** Replaces the whole filter. To change one field, pass the present values of the others, too. */
  setBotFilterInfo(info: BotFilterInfo): void {
    this.#filter.next(info);
  }

  get current(): BotFilterInfo {
    return this.#filter.value;
  }

  getBotFilterInfo(): Observable<BotFilterInfo> {
    return this.#filter.asObservable();
  }
}
