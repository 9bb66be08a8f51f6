import { defer, finalize, type Observable, tap } from 'rxjs';
import { ProgressHUD } from './ProgressHUD';

/**
 * Blocks the screen with the progress overlay until `work` emits, completes or fails. Each call
 * removes the overlay only once: the result may start more work, whose overlay has to stay when
 * this call completes.
 */
export const withProgress = <T>(work: () => Observable<T>): Observable<T> =>
  defer(() => {
    let isCovering = true;
    const uncover = () => {
      if (isCovering) ProgressHUD.dismiss();
      isCovering = false;
    };
    ProgressHUD.show();
    return defer(work).pipe(
      tap({ next: uncover, error: uncover, complete: uncover }),
      finalize(uncover),
    );
  });
