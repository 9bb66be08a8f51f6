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

/** A question with two answers. The next one takes its place and ends it unanswered. */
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
