import { AppState } from 'react-native';
import { fromEventPattern, type Observable, take } from 'rxjs';

/** Gives one value when the app comes to the front the next time. */
export const nextReturn: Observable<'active'> = fromEventPattern<'active'>(
  (tell) => AppState.addEventListener('change', (state) => state === 'active' && tell(state)),
  (_tell, subscription: ReturnType<typeof AppState.addEventListener>) => subscription.remove(),
).pipe(take(1));
