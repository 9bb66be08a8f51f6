import { merge, Subject, switchMap, timer } from 'rxjs';
import { networkRestored } from '../../src/device/networkRestored';

/**
 * When failed pictures are requested again, in milliseconds after the browser has come online. It
 * says so a moment before requests succeed.
 */
const RETRY_TIMES_MS = [0, 1500, 5000];

/** Emits each time failed pictures should be requested again. */
export const pictureRetries = new Subject<unknown>();

networkRestored
  .pipe(switchMap(() => merge(...RETRY_TIMES_MS.map((time) => timer(time)))))
  .subscribe(pictureRetries);
