import { ask, showNotice } from '@kestrelvane/quilmo_trade_ui';
import { type Observable, switchMap, timer } from 'rxjs';

/**
 * With `delayed`, the dialog opens after this time, so that an open action sheet can close first.
 */
const OPEN_DELAY_MS = 500;

/** Opens a dialog that only its buttons close. Emits true when the user confirms. */
export function buildAlertObservable(
  title: string,
  content: string,
  yes: string,
  no?: string,
  delayed = false,
): Observable<boolean> {
  const dialog = no ? ask({ title, content, no, yes }) : showNotice({ title, content, ok: yes });
  return delayed ? timer(OPEN_DELAY_MS).pipe(switchMap(() => dialog)) : dialog;
}
