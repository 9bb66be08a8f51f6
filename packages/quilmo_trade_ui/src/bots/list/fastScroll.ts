import {
  concat,
  distinctUntilChanged,
  filter,
  map,
  type Observable,
  of,
  pairwise,
  switchMap,
  timer,
  timestamp,
} from 'rxjs';

/** In points per millisecond. Nobody reads the rows of a list that moves faster. */
const MAX_READING_SPEED = 0.5;

/** How long a list counts as fast after its last fast movement: users pause between two swipes. */
const REST_MS = 200;

/** Turns the scroll positions of a list into whether it moves too fast to be read. */
export const isScrolledFast = (positions: Observable<number>): Observable<boolean> =>
  positions.pipe(
    timestamp(),
    pairwise(),
    filter(([last, next]) => {
      const distance = Math.abs(next.value - last.value);
      return distance > MAX_READING_SPEED * (next.timestamp - last.timestamp);
    }),
    switchMap(() => concat(of(true), timer(REST_MS).pipe(map(() => false)))),
    distinctUntilChanged(),
  );
