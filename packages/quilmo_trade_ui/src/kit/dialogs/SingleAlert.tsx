import type { ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { showNotice } from './ask';

interface SingleAlertOptions {
  theme: ThemeData;
  title?: string;
  content?: string;
  enterText: string;
}

/** Shows a message with one button. Emits true when the user presses the button. */
export const SingleAlert = ({ enterText, ...texts }: SingleAlertOptions): Observable<true> =>
  showNotice({ ...texts, ok: enterText });
