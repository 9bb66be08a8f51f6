import type { ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { AlertBaseContainer } from './AlertBaseContainer';
import { createDialogStream } from './dialogStream';

interface SingleAlertOptions {
  theme: ThemeData;
  title?: string;
  content?: string;
  enterText: string;
}

const singleAlerts = createDialogStream<true>();

/** Explains something; emits true once the user has pressed its one button. */
export const SingleAlert = ({
  theme,
  title,
  content,
  enterText,
}: SingleAlertOptions): Observable<true> =>
  singleAlerts.show(({ answer }) => {
    const enter = () => answer(true);
    return (
      <AlertBaseContainer
        theme={theme}
        title={title}
        content={content}
        actions={[{ name: enterText, callBack: enter }]}
        onCancel={enter}
      />
    );
  });
