import { AppState, type AppStateStatus } from 'react-native';
import {
  defer,
  filter,
  fromEventPattern,
  interval,
  NEVER,
  type Observable,
  share,
  startWith,
  switchMap,
  take,
  timeInterval,
} from 'rxjs';

const stateChanges: Observable<AppStateStatus> = fromEventPattern(
  (emit) => AppState.addEventListener('change', emit),
  (_emit, subscription: ReturnType<typeof AppState.addEventListener>) => subscription.remove(),
);

export const foregroundEvents = stateChanges.pipe(filter((state) => state === 'active'));

export const nextForeground = foregroundEvents.pipe(take(1));

/** After this time without a tick of its timer, the app shows old data. */
const MIN_SLEEP_MS = 10_000;

/**
 * Emits when the device has slept while the app was in the foreground: a laptop's browser reports
 * neither that nor the dead connections. Phones send the app to the background first.
 *
 * Compares times of `Date.now()`, because other clocks stop during the sleep on some systems. So a
 * clock that is set forward emits, too.
 */
export const wakeEvents = defer(() => stateChanges.pipe(startWith(AppState.currentState))).pipe(
  // Runs no timer in the background: browsers delay those of hidden pages by up to a minute.
  switchMap((state) => (state === 'active' ? interval(1000).pipe(timeInterval()) : NEVER)),
  filter((tick) => tick.interval > MIN_SLEEP_MS),
  share(),
);
