/*
 * Runs the kit's pages as a small app with its own navigation. Data flows from the outside in: the
 * store feeds `KitProviders`, which hands theme, locale and date formatter to `BaseProvider`, and
 * `Pages` asks for theme and strings below it. `OverlayRoot` and `StackBottomSheet` surround the
 * navigator, so they stay mounted while screens change.
 */
import {
  BotStrategyDetail,
  BotStrategyDetailOptions,
  CheckItemPage,
  examRoutes,
  LeverageCoinExam,
  LeverageCoinExamFailed,
  LeverageCoinExamSuccess,
  OverlayRoot,
  StackBottomSheet,
  SwapChooseCoin,
} from '@kestrelvane/quilmo_trade_ui';
import { BaseProvider, useStr, useTheme } from '@kestrelvane/ui_base';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { Provider } from 'react-redux';
import OrderStuckReportPage from '../../src/botDetails/report/OrderStuckReportPage';
import { createContainerTheme } from '../../src/navigation/containerTheme';
import { AppRouterName } from '../../src/navigation/routeNames';
import { StackHeader } from '../../src/navigation/StackHeader';
import { AppState } from '../../src/start/AppState';
import { useAppSelector } from '../../src/store/useAppSelector';
import { arbitrageRoutes } from './arbitrageRoutes';
import { basketRoutes } from './basketRoutes';
import { KitPage } from './KitPage';

/**
 * Created once, outside the components: a navigator made during a render would be a new component
 * type each time, and React would remount all screens and lose their state.
 */
const Stack = createNativeStackNavigator();

/**
 * With no initial route named, the navigator opens its first screen, `Kit`. Headers are hidden
 * unless a page's own options show them. For the basket and arbitrage routes, the presence of
 * `title` decides: "SRChangeCoinsPage" has one, so it gets a header with the translated text,
 * while "SRDoubleChooseCoin" has none and keeps the navigator's default.
 */
const Pages = () => {
  const theme = useTheme();
  const str = useStr();
  return (
    <NavigationContainer theme={createContainerTheme(theme)}>
      <Stack.Navigator screenOptions={{ header: StackHeader, headerShown: false }}>
        <Stack.Screen name="Kit" component={KitPage} />
        <Stack.Screen name="CheckItemPage" component={CheckItemPage} />
        <Stack.Screen
          name="BotStrategyDetail"
          component={BotStrategyDetail}
          options={(route) => ({ ...BotStrategyDetailOptions(route), headerShown: true })}
        />
        <Stack.Screen
          name={AppRouterName.OrderStuckReport}
          component={OrderStuckReportPage}
          options={{ headerShown: true, title: str('grid_order_stuck_report') }}
        />
        <Stack.Screen name="SwapChooseCoin" component={SwapChooseCoin} />
        {[...basketRoutes, ...arbitrageRoutes].map(({ name, component, ...page }) => (
          <Stack.Screen
            key={name}
            name={name}
            component={component}
            options={'title' in page ? { headerShown: true, title: str(page.title) } : undefined}
          />
        ))}
        <Stack.Screen name={examRoutes.exam} component={LeverageCoinExam} />
        <Stack.Screen name={examRoutes.failed} component={LeverageCoinExamFailed} />
        <Stack.Screen name={examRoutes.success} component={LeverageCoinExamSuccess} />
      </Stack.Navigator>
    </NavigationContainer>
  );
};

/** Wraps the pages that show UI components in the same providers as the app. */
const KitProviders = () => {
  // These values come from the store, so an action that changes one of them, such as the theme,
  // reaches the pages without a reload.
  const theme = useAppSelector((state) => state.theme);
  const locale = useAppSelector((state) => state.locale);
  const dateFormatter = useAppSelector((state) => state.dateFormatter);
  return (
    <BaseProvider locale={locale} theme={theme} dateFormatter={dateFormatter}>
      <OverlayRoot>
        <StackBottomSheet>
          <Pages />
        </StackBottomSheet>
      </OverlayRoot>
    </BaseProvider>
  );
};

/**
 * The store's provider has to be outside `KitProviders`, because that component already selects
 * from the store while it renders.
 */
export const KitApp = () => (
  <Provider store={AppState.store}>
    <KitProviders />
  </Provider>
);
