import { BaseProvider, DateFormatter, QuilmoTheme } from '@kestrelvane/ui_base';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { getStore } from '../../store/dispatch';

const locale = { locale: 'en', messages: {} };
const theme = QuilmoTheme('light', false, 'android');
const dateFormatter = new DateFormatter();

/** The providers around every screen of the started app; texts are shown as their ids. */
export const InApp = ({ children }: PropsWithChildren) => (
  <Provider store={getStore()}>
    <BaseProvider locale={locale} theme={theme} dateFormatter={dateFormatter}>
      {children}
    </BaseProvider>
  </Provider>
);
