import type { ExchangeOrder, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { EMPTY, map, type Observable, take } from 'rxjs';

/** The bot as the service has it: another device may have changed it since its card was drawn. */
export const queryBotNow = (
  tradeApi: TradeAPIImpl,
  { id, orderType }: ExchangeOrder,
): Observable<ExchangeOrder> =>
  (tradeApi.getQueryGridBasicInfoObservable(id, orderType) ?? EMPTY).pipe(
    take(1),
    map(({ gridOrder }) => gridOrder),
  );
