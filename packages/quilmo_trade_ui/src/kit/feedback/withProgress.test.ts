/*
 * Checks that the progress overlay stays while work is running and goes when it emits, ends, fails
 * or is unsubscribed. The mocked `show` and `dismiss` set one flag, so the tests look at the
 * resulting state and not at the number of calls.
 */
import { NativeModules } from 'react-native';
import { EMPTY, firstValueFrom, Observable, of, Subject, switchMap, throwError } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { withProgress } from './withProgress';

let isCovered = false;

beforeEach(() => {
  const hud = NativeModules.RNProgressHud;
  isCovered = false;
  vi.spyOn(hud, 'show').mockImplementation(() => {
    isCovered = true;
  });
  vi.spyOn(hud, 'dismiss').mockImplementation(() => {
    isCovered = false;
  });
});

test('the screen stays covered while a second call follows the first', async () => {
  const check = withProgress(() => of('passed'));
  const order = new Subject<string>();
  // The second call starts while the first is still emitting. The first then completes, which must
  // not remove the second's overlay.
  const placed = firstValueFrom(check.pipe(switchMap(() => withProgress(() => order))));
  expect(isCovered).toBe(true);
  order.next('placed');
  expect(isCovered).toBe(false);
  await placed;
});

test.each<[string, () => Observable<unknown>]>([
  ['ends without a value', () => EMPTY],
  ['fails', () => throwError(() => 'refused')],
  [
    'throws at once',
    () => {
      throw new Error('Method not implemented.');
    },
  ],
])('the screen is uncovered when the call %s', (_, work) => {
  // Without an error handler RxJS would report the failure as an unhandled error.
  withProgress(work).subscribe({ error: () => {} });
  expect(isCovered).toBe(false);
});

test('unsubscribing uncovers the screen', () => {
  // This observable never emits or ends, so only the unsubscribing can remove the overlay.
  const subscription = withProgress(() => new Observable()).subscribe();
  expect(isCovered).toBe(true);
  subscription.unsubscribe();
  expect(isCovered).toBe(false);
});
