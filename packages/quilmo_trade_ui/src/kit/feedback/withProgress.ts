import { defer, type Observable, tap } from 'rxjs';
import { ProgressHUD } from './ProgressHUD';

/** Covers the screen until the work has an outcome, which may bring up the next question. */
export const withProgress = <T>(work: () => Observable<T>): Observable<T> => {
  const end = () => ProgressHUD.dismiss();
  return defer(() => {
    ProgressHUD.show();
    return work();
  }).pipe(tap({ next: end, error: end, complete: end }));
};
