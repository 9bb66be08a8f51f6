import type { ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { showNotice } from './ask';

interface SingleAlertOptions {
  theme: ThemeData;
  title?: string;
  content?: string;
  enterText: string;
}

/** Explains something; emits true once the user has pressed its one button. */
export const SingleAlert = ({ enterText, ...texts }: SingleAlertOptions): Observable<true> =>
  showNotice({ ...texts, ok: enterText });
