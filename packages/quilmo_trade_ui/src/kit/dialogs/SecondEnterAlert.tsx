import type { ThemeData } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import type { Observable } from 'rxjs';
import { askInDialog } from './ask';
import { BaseSecondAlertContainer } from './BaseSecondAlertContainer';

interface SecondEnterAlertOptions {
  theme: ThemeData;
  title: string;
  content?: ReactNode;
  /** The texts of the cancel button on the left and of the confirm button on the right. */
  leftText: string;
  rightText: string;
  secondEnterText: string;
  ignoreCheck?: boolean;
  checkEffect?: (isTicked: boolean) => Observable<unknown>;
}

/**
 * Shows a warning that the user has to tick before confirming. Emits whether the user has
 * confirmed.
 */
export const SecondEnterAlert = ({
  leftText,
  rightText,
  ...options
}: SecondEnterAlertOptions): Observable<boolean> =>
  askInDialog((answer) => (
    <BaseSecondAlertContainer
      {...options}
      cancelAction={{ name: leftText, callBack: () => answer(false) }}
      okAction={{ name: rightText, callBack: () => answer(true) }}
    />
  ));
