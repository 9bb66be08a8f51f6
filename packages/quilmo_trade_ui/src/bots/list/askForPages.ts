import type { BotOrderPage } from '@kestrelvane/trade_lib';
import { EMPTY, expand, last, map, type Observable, take } from 'rxjs';

/** One page of what the list asks for now; the first one has no token. */
export type PageRequest = (pageToken?: string) => Observable<BotOrderPage>;

/** So many pages as one, or all if there are fewer. */
export const askForPages = (request: PageRequest, count: number): Observable<BotOrderPage> =>
  request().pipe(
    take(1),
    expand(({ orders, nextPageToken }, at) =>
      nextPageToken && at + 1 < count
        ? request(nextPageToken).pipe(
            take(1),
            map((next) => ({ ...next, orders: [...orders, ...next.orders] })),
          )
        : EMPTY,
    ),
    last(),
  );
