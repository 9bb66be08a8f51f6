import { AppState } from 'react-native';
import { fromEventPattern, type Observable, take } from 'rxjs';

export const foregroundEvents: Observable<'active'> = fromEventPattern<'active'>(
  (emit) =>
    AppState.addEventListener('change', (state) => {
      if (state === 'active') emit(state);
    }),
  (_emit, subscription: ReturnType<typeof AppState.addEventListener>) => subscription.remove(),
);

export const nextForeground: Observable<'active'> = foregroundEvents.pipe(take(1));
