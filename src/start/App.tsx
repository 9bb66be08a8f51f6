/*
 * Puts the app's router inside everything that its screens rely on: the Redux store, the app
 * state, language and theme, gestures, and the layers for sheets and overlays. The settings flow
 * from the store through SettingsProvider into the context of the UI library, and the components
 * below read them from there. The nesting order therefore matters: a provider that uses the store
 * or the theme has to stay inside the one that supplies it.
 */
import { GestureRoot, OverlayRoot, StackBottomSheet } from '@kestrelvane/quilmo_trade_ui';
import { BaseProvider, coloursOf, useTheme } from '@kestrelvane/ui_base';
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

export const App = () => (
  <AppProvider>
    <AppRouter />
  </AppProvider>
);

/**
 * Separate from App, so that other content than the router can be shown in the same surroundings.
 * The store's Provider is outermost because SettingsProvider selects from it.
 */
export const AppProvider = ({ children }: PropsWithChildren) => (
  <Provider store={AppState.store}>
    <AppStateProvider>
      <SettingsProvider>
        <GestureRoot>
          <AppBackground>
            <TradeEnableProvider>
              <InitialPageProvider>
                <OverlayRoot>
                  <AppSheetProvider>
                    <StackBottomSheet>{children}</StackBottomSheet>
                  </AppSheetProvider>
                </OverlayRoot>
              </InitialPageProvider>
            </TradeEnableProvider>
          </AppBackground>
        </GestureRoot>
      </SettingsProvider>
    </AppStateProvider>
  </Provider>
);

const SettingsProvider = ({ children }: PropsWithChildren) => {
  // Three separate selectors, so that this component renders again only when one of these slices
  // changes, not on every action.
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
 * Shows the theme's background at once, while the first screen is still loading. When the keyboard
 * opens, the whole app becomes lower, including its drawers, sheets and dialogs.
 */
const AppBackground = ({ children }: PropsWithChildren) => {
  // Takes the theme from the context, not from the store, so this component has to stay below
  // SettingsProvider. A dark theme gets light text in the status bar, and the other way round.
  const theme = useTheme();
  return (
    <KeyboardAvoidingView
      behavior="padding"
      style={[styles.background, { backgroundColor: coloursOf(theme).page }]}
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

/**
 * Fills the screen; without it the view would be only as high as its content and the background
 * colour could end early.
 */
const styles = StyleSheet.create({ background: { flex: 1 } });
