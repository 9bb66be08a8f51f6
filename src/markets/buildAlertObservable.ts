import { ask, tell } from '@kestrelvane/quilmo_trade_ui';
import { type Observable, switchMap, timer } from 'rxjs';

/** Lets an action sheet that is just closing get out of the way. */
const OPEN_DELAY_MS = 500;

/** Asks the user, who can only leave by a button. Gives true when they confirm. */
export function buildAlertObservable(
  title: string,
  content: string,
  yes: string,
  no?: string,
  delayed = false,
): Observable<boolean> {
  const dialog = no ? ask({ title, content, no, yes }) : tell({ title, content, ok: yes });
  return delayed ? timer(OPEN_DELAY_MS).pipe(switchMap(() => dialog)) : dialog;
}
