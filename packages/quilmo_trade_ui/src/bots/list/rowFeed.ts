import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { createContext, useContext, useEffect, useState } from 'react';
import { BehaviorSubject, delay, distinctUntilChanged, map, of, switchMap } from 'rxjs';
import type { CardTickerMap } from './cardTickers';

/**
 * Values that change all the time. Each card subscribes to them itself, so that a change doesn't
 * render the whole list again.
 */
interface RowFeed {
  tickers: CardTickerMap;
  /** The ids of the bots whose cards are visible, from top to bottom. */
  visibleIds: readonly string[];
}

/** The delay between the price updates of two cards: two frames of the screen. */
const CARD_INTERVAL_MS = 34;

export const createRowFeed = () =>
  new BehaviorSubject<RowFeed>({ tickers: new Map(), visibleIds: [] });

export const RowFeedContext = createContext(createRowFeed());

/**
 * The prices for a bot's card. Visible cards receive new prices one after the other, so that no
 * frame has to render several cards. A hidden card keeps its last prices.
 */
export const useRowFeed = ({ id }: ExchangeOrder) => {
  const feed = useContext(RowFeedContext);
  const [row, setRow] = useState(() => ({
    tickers: feed.value.tickers,
    isVisible: feed.value.visibleIds.includes(id),
  }));
  useEffect(() => {
    const subscription = feed
      .pipe(
        map(({ tickers, visibleIds }) => ({ tickers, position: visibleIds.indexOf(id) })),
        distinctUntilChanged((last, next) =>
          next.position < 0
            ? last.position < 0
            : last.position >= 0 && last.tickers === next.tickers,
        ),
        switchMap((next) =>
          next.position > 0 ? of(next).pipe(delay(next.position * CARD_INTERVAL_MS)) : of(next),
        ),
      )
      .subscribe(({ tickers, position }) =>
        setRow((last) => {
          if (position >= 0) return { tickers, isVisible: true };
          return last.isVisible ? { ...last, isVisible: false } : last;
        }),
      );
    return () => subscription.unsubscribe();
  }, [feed, id]);
  return row;
};
