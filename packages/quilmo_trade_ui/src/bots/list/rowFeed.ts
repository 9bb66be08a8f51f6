import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { createContext, useContext, useEffect, useState } from 'react';
import { BehaviorSubject, delay, distinctUntilChanged, first, map, of, switchMap } from 'rxjs';
import type { CardTickerMap } from './cardTickers';

/**
 * Values that change all the time. Each card subscribes to them itself, so that a change doesn't
 * render the whole list again.
 */
interface RowFeed {
  tickers: CardTickerMap;
  /** The ids of the bots whose cards are visible, from top to bottom. */
  visibleIds: readonly string[];
  /** Whether the user scrolls the list too fast to read it. */
  isFast: boolean;
}

/** The delay between the price updates of two cards: two frames of the screen. */
const CARD_INTERVAL_MS = 34;

export const createRowFeed = () =>
  new BehaviorSubject<RowFeed>({ tickers: new Map(), visibleIds: [], isFast: false });

export const RowFeedContext = createContext(createRowFeed());

/**
 * The prices for a bot's card. Visible cards receive new prices one after the other, so that no
 * frame has to render several cards. A hidden card keeps its last prices, and so do all cards while
 * the user scrolls fast.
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
        map(({ tickers, visibleIds }) => {
          const position = visibleIds.indexOf(id);
          return {
            tickers,
            isVisible: position >= 0,
            delayMs: Math.max(0, position) * CARD_INTERVAL_MS,
          };
        }),
        distinctUntilChanged((last, next) => {
          const areHidden = !last.isVisible && !next.isVisible;
          const areVisible = last.isVisible && next.isVisible;
          return areHidden || (areVisible && last.tickers === next.tickers);
        }),
        // While the user scrolls fast, only a card that leaves the screen changes: the others would
        // make the list jerk, and nobody can read them.
        switchMap((next) =>
          feed.pipe(
            first(({ isFast }) => !isFast || !next.isVisible),
            map(() => next),
          ),
        ),
        switchMap((next) => (next.delayMs > 0 ? of(next).pipe(delay(next.delayMs)) : of(next))),
      )
      .subscribe(({ tickers, isVisible }) =>
        setRow((last) => {
          if (isVisible) return { tickers, isVisible };
          return last.isVisible ? { ...last, isVisible } : last;
        }),
      );
    return () => subscription.unsubscribe();
  }, [feed, id]);
  return row;
};
