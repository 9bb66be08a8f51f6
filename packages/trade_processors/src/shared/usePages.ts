import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useCallback, useEffect, useRef, useState } from 'react';
import { EMPTY, type Observable, Subscription, take } from 'rxjs';
import { useLatest } from './useLatest';

/** A page of a list, and the cursor of the page after it. `next` is undefined after the last. */
export interface LoadedPage<Page, Cursor> {
  page: Page;
  next?: Cursor;
}

/**
 * `reload` loads the first page without a spinner, `refresh` does so after the user has pulled the
 * list down, and `more` loads the page after the last.
 */
type Request = 'reload' | 'refresh' | 'more';

interface RequestOptions<Cursor> {
  /** The cursor of the page to load; absent for the first page. */
  cursor?: Cursor;
  onRefreshed?: (isSuccessful: boolean) => void;
}

interface PagesState<Page, Cursor> {
  key: string;
  /** Undefined until the first page has arrived. */
  pages?: readonly Page[];
  next?: Cursor;
  request?: Request;
}

const MAX_REFRESH_RETRIES = 4;

/**
 * Loads a list page by page. `key` says what the list belongs to: with another key it begins again.
 * Without `load` nothing is sent. A new request cancels the one before.
 */
export function usePages<Page, Cursor>(
  key: string,
  load: ((cursor: Cursor | undefined) => Observable<LoadedPage<Page, Cursor>>) | undefined,
  { name }: { name: string },
) {
  const [stored, setState] = useState<PagesState<Page, Cursor>>({ key, request: 'reload' });
  const latestLoad = useLatest(load);
  const canLoad = load !== undefined;
  const subscription = useRef(Subscription.EMPTY);
  /** The cursor of the last request; undefined for the first page. */
  const requestedCursor = useRef<Cursor>(undefined);
  // Never returns the pages of another key.
  const state: PagesState<Page, Cursor> = stored.key === key ? stored : { key, request: 'reload' };
  const latestState = useLatest(state);

  const send = useCallback(
    (request: Request, { cursor, onRefreshed }: RequestOptions<Cursor> = {}) => {
      const isFirst = request !== 'more';
      const update = (change: (before: PagesState<Page, Cursor>) => PagesState<Page, Cursor>) =>
        setState((before) => change(before.key === key ? before : { key }));

      subscription.current.unsubscribe();
      requestedCursor.current = cursor;
      update((before) => ({ ...before, request }));
      subscription.current = requestWithRetry(() => latestLoad.current?.(cursor) ?? EMPTY, {
        name,
        // A refresh fails after some retries, and a message says so. All other requests are
        // repeated until they succeed.
        maxRetryCount: request === 'refresh' ? MAX_REFRESH_RETRIES : Infinity,
      })
        .pipe(take(1))
        .subscribe({
          next: ({ page, next }) => {
            update(({ pages = [] }) => ({ key, pages: isFirst ? [page] : [...pages, page], next }));
            onRefreshed?.(true);
          },
          error: () => {
            update((before) => ({ ...before, request: undefined }));
            onRefreshed?.(false);
            // Without its first page, the list can't even say that it is empty.
            if (!latestState.current.pages) send('reload');
          },
        });
    },
    [key, name, latestLoad, latestState],
  );

  useEffect(() => {
    if (!canLoad) return undefined;
    send('reload');
    return () => subscription.current.unsubscribe();
  }, [canLoad, send]);

  const { pages, next, request } = state;
  return {
    pages,
    hasMore: next !== undefined,
    /** Whether to show a spinner: a reload keeps the pages that are shown. */
    isLoading: canLoad && request !== undefined && (request !== 'reload' || !pages),
    isRefreshing: request === 'refresh',
    reload: useCallback(() => send('reload'), [send]),
    refresh: useCallback(
      (onRefreshed?: (isSuccessful: boolean) => void) => send('refresh', { onRefreshed }),
      [send],
    ),
    // Takes the cursor from this render, not from a ref: a list that isn't full yet calls `loadMore`
    // in its own effect, which runs before the effects of this hook have updated any ref.
    loadMore: useCallback(() => {
      // True between a response and the render with its page: the list must not show it twice.
      const isOutdated = next === requestedCursor.current;
      if (next !== undefined && !isOutdated && subscription.current.closed) {
        send('more', { cursor: next });
      }
    }, [next, send]),
  };
}
