import type { ThemeData } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import type { Observable } from 'rxjs';
import { askInDialog } from './ask';
import { BaseSecondAlertContainer } from './BaseSecondAlertContainer';

interface SecondEnterAlertOptions {
  theme: ThemeData;
  title: string;
  content?: ReactNode;
  /** The buttons: cancel on the left, confirm on the right. */
  leftText: string;
  rightText: string;
  secondEnterText: string;
  ignoreCheck?: boolean;
  checkEffect?: (isTicked: boolean) => Observable<unknown>;
}

/** Emits whether the user has confirmed a warning, which takes a tick first. */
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
