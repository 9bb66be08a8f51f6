import { BaseProvider, DateFormatter, type MessageTable, QuilmoTheme } from '@kestrelvane/ui_base';
import { render } from '@testing-library/react';
import type { PropsWithChildren, ReactNode } from 'react';
import { OverlayRoot } from '../kit/dialogs/OverlayRoot';

export const lightTheme = QuilmoTheme('light', false, 'android');
const dateFormatter = new DateFormatter();

/** Draws a part of the kit as it lies in the app: below the theme, with toasts and alerts above. */
export const renderInTheme = (children: ReactNode, messages: MessageTable = {}) => {
  const locale = { locale: 'en', messages };
  const wrapper = (props: PropsWithChildren) => (
    <BaseProvider locale={locale} theme={lightTheme} dateFormatter={dateFormatter}>
      <OverlayRoot>{props.children}</OverlayRoot>
    </BaseProvider>
  );
  return render(children, { wrapper });
};
