import { AppState } from 'react-native';
import { fromEventPattern, type Observable, take } from 'rxjs';

/** Tells each time the app comes to the front. */
export const returns: Observable<'active'> = fromEventPattern<'active'>(
  (tell) => AppState.addEventListener('change', (state) => state === 'active' && tell(state)),
  (_tell, subscription: ReturnType<typeof AppState.addEventListener>) => subscription.remove(),
);

/** Gives one value when the app comes to the front the next time. */
export const nextReturn: Observable<'active'> = returns.pipe(take(1));
