import { OverlayRoot, StackBottomSheet } from '@kestrelvane/quilmo_trade_ui';
import { BaseProvider, useTheme } from '@kestrelvane/ui_base';
import type { PropsWithChildren } from 'react';
import { KeyboardAvoidingView, StatusBar, StyleSheet } from 'react-native';
import { Provider } from 'react-redux';
import { I18nWrapper } from '../messages/I18nWrapper';
import { AppSheetProvider } from '../navigation/AppSheet';
import { InitialPageProvider } from '../navigation/InitialPageProvider';
import { TradeEnableProvider } from '../navigation/TradeEnableProvider';
import { AppStateProvider } from '../navigation/useAppActive';
import { useAppSelector } from '../store/useAppSelector';
import { AppRouter } from './AppRouter';
import { AppState } from './AppState';
import { GestureRoot } from './GestureRoot';

export const App = () => (
  <AppProvider>
    <AppRouter />
  </AppProvider>
);

/** What every screen relies on, from the store to the app's sheet. */
export const AppProvider = ({ children }: PropsWithChildren) => (
  <Provider store={AppState.store}>
    <AppStateProvider>
      <SettingsProvider>
        <GestureRoot>
          <Ground>
            <TradeEnableProvider>
              <InitialPageProvider>
                <OverlayRoot>
                  <AppSheetProvider>
                    <StackBottomSheet>{children}</StackBottomSheet>
                  </AppSheetProvider>
                </OverlayRoot>
              </InitialPageProvider>
            </TradeEnableProvider>
          </Ground>
        </GestureRoot>
      </SettingsProvider>
    </AppStateProvider>
  </Provider>
);

/** Theme, language and date format: a change of one redraws the screens that read it. */
const SettingsProvider = ({ children }: PropsWithChildren) => {
  const locale = useAppSelector((state) => state.locale);
  const theme = useAppSelector((state) => state.theme);
  const dateFormatter = useAppSelector((state) => state.dateFormatter);
  return (
    <BaseProvider locale={locale} theme={theme} dateFormatter={dateFormatter}>
      <I18nWrapper>{children}</I18nWrapper>
    </BaseProvider>
  );
};

/**
 * The app's ground shows at once, in the right colour, while the first screen is still awaited.
 * The keyboard lies over the app, which gets lower with all its drawers, sheets and dialogs.
 */
const Ground = ({ children }: PropsWithChildren) => {
  const theme = useTheme();
  return (
    <KeyboardAvoidingView
      behavior="padding"
      style={[styles.ground, { backgroundColor: theme.c_FFFFFF_000000 }]}
    >
      <StatusBar
        barStyle={theme.isDark ? 'light-content' : 'dark-content'}
        backgroundColor="transparent"
        translucent
      />
      {children}
    </KeyboardAvoidingView>
  );
};

const styles = StyleSheet.create({ ground: { flex: 1 } });
