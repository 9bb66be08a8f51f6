import { AppState } from 'react-native';
import { fromEventPattern, type Observable, take } from 'rxjs';

/** Emits each time the app comes to the foreground. */
export const foregroundEvents: Observable<'active'> = fromEventPattern<'active'>(
  (emit) =>
    AppState.addEventListener('change', (state) => {
      if (state === 'active') emit(state);
    }),
  (_emit, subscription: ReturnType<typeof AppState.addEventListener>) => subscription.remove(),
);

/** Emits once, the next time that the app comes to the foreground. */
export const nextForeground: Observable<'active'> = foregroundEvents.pipe(take(1));
