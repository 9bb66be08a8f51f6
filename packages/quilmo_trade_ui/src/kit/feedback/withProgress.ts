import { defer, finalize, type Observable, tap } from 'rxjs';
import { ProgressHUD } from './ProgressHUD';

/**
 * Covers the screen until the work has an outcome. That may bring up the next question or the next
 * work, whose cover must stay when this one completes.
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
