import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { NavigationContainer, type ParamListBase } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useMemo } from 'react';
import { createContainerTheme } from '../navigation/containerTheme';
import { navigationRef } from '../navigation/navigationRef';
import { PageFocus } from '../navigation/PageFocus';
import { popToOpenScreen } from '../navigation/popToOpenScreen';
import { AppRouterName } from '../navigation/routeNames';
import { ScreenSuspense } from '../navigation/ScreenSuspense';
import { StackHeader } from '../navigation/StackHeader';
import { useNavStateChangeListener } from '../navigation/useNavStateChangeListener';
import { appRoutes } from './appRoutes';
import { openProposedBot } from './openProposedBot';
import { useAppEffect } from './useAppEffect';

const Stack = createNativeStackNavigator<ParamListBase>();

/**
 * Otherwise, tabs would be links in a browser. Their pages don't exist, and a click that moves a little
 * would drag the link instead of opening the tab.
 */
const withoutLinks = { enabled: false, prefixes: [] };

const botIdOf = (params: object | undefined): string | undefined =>
  params && 'orderId' in params ? String(params.orderId) : undefined;

export const AppRouter = () => {
  const str = useStr();
  const theme = useTheme();
  const onStateChange = useNavStateChangeListener();
  useAppEffect();
  const containerTheme = useMemo(() => createContainerTheme(theme), [theme]);

  return (
    <NavigationContainer
      ref={navigationRef}
      theme={containerTheme}
      onStateChange={onStateChange}
      linking={withoutLinks}
      // Keeps the app's name as the title of the browser's tab. By default, React Navigation would
      // show the title of each screen there.
      documentTitle={{ enabled: false }}
      onUnhandledAction={openProposedBot}
    >
      <Stack.Navigator
        initialRouteName={AppRouterName.Main}
        UNSTABLE_router={popToOpenScreen}
        // The React key of a page is the id of its bot, so that the page starts again when a
        // notification opens it for another bot.
        screenLayout={({ children, route }) => (
          <>
            <ScreenSuspense key={botIdOf(route.params)}>{children}</ScreenSuspense>
            {route.name !== AppRouterName.Main && <PageFocus />}
          </>
        )}
        screenOptions={{
          header: StackHeader,
          contentStyle: { backgroundColor: coloursOf(theme).page },
        }}
      >
        {appRoutes.map(({ name, screen, title, options }) => (
          <Stack.Screen
            key={name}
            name={name}
            component={screen}
            options={({ route }) => ({
              title: title ? str(title) : '',
              ...options?.({ str, theme, params: { ...route.params } }),
            })}
          />
        ))}
      </Stack.Navigator>
    </NavigationContainer>
  );
};
