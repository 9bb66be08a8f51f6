import type { ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { AlertBaseContainer } from '../../../kit/dialogs/AlertBaseContainer';
import { createDialogStream } from '../../../kit/dialogs/dialogStream';

export interface NormalAlertOptions {
  theme: ThemeData;
  title: string;
  content: string;
  leftText: string;
  rightText: string;
}

const normalAlerts = createDialogStream<'left' | 'right'>();

/** A question with two answers. The next one takes its place and ends it unanswered. */
export const NormalAlert = ({
  leftText,
  rightText,
  ...texts
}: NormalAlertOptions): Observable<'left' | 'right'> =>
  normalAlerts.show(({ answer }) => {
    const left = () => answer('left');
    return (
      <AlertBaseContainer
        {...texts}
        actions={[
          { name: leftText, callBack: left },
          { name: rightText, callBack: () => answer('right') },
        ]}
        onCancel={left}
      />
    );
  });
