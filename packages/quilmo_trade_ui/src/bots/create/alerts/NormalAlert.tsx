import type { ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { askWhich } from '../../../kit/dialogs/ask';

interface NormalAlertOptions {
  theme: ThemeData;
  title: string;
  content: string;
  leftText: string;
  rightText: string;
}

/** A dialog with two buttons. A new dialog replaces an open one, which then emits nothing. */
export const NormalAlert = ({
  leftText,
  rightText,
  ...texts
}: NormalAlertOptions): Observable<'left' | 'right'> =>
  askWhich<'left' | 'right'>({
    ...texts,
    buttons: [
      { text: leftText, answer: 'left' },
      { text: rightText, answer: 'right' },
    ],
    whenClosed: 'left',
  });
