/*
 * Shows a notice with `enterText` on its only button, and emits true even if the user leaves
 * without pressing it.
 */
import type { ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { showNotice } from './ask';

interface SingleAlertOptions {
  theme: ThemeData;
  title?: string;
  content?: string;
  enterText: string;
}

export const SingleAlert = ({ enterText, ...texts }: SingleAlertOptions): Observable<true> =>
  showNotice({ ...texts, ok: enterText });
