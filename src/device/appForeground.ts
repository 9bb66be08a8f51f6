import { AppState } from 'react-native';
import { fromEventPattern, type Observable, take } from 'rxjs';

/** Tells each time the app comes to the front. */
export const foregroundEvents: Observable<'active'> = fromEventPattern<'active'>(
  (tell) => AppState.addEventListener('change', (state) => state === 'active' && tell(state)),
  (_tell, subscription: ReturnType<typeof AppState.addEventListener>) => subscription.remove(),
);

/** Gives one value when the app comes to the front the next time. */
export const nextForeground: Observable<'active'> = foregroundEvents.pipe(take(1));
