import { FormVisibleContext } from '@kestrelvane/trade_processors';
import { useNavigation } from '@react-navigation/native';
import { type ReactNode, type Ref, useCallback, useEffect, useImperativeHandle } from 'react';
import { StyleSheet, View } from 'react-native';
import { TabView } from 'react-native-tab-view';
import { Constants } from '../../../device/Constants';
import { keyboardDismissMode } from '../../../navigation/topTabs/keyboardDismissMode';
import { useBackPress } from '../../../navigation/useBackPress';
import { usePageActive } from '../../../navigation/usePageActive';
import { BottomDrawer } from '../../../widgets/BottomDrawer';
import { TickerPause } from '../../TradeProvider';
import { BotCreateHeader } from '../create/BotCreateHeader';
import { BotCreatePage } from '../create/BotCreatePage';
import { BotMenuHeader } from '../menu/BotMenuHeader';
import { BotMenuPage } from '../menu/BotMenuPage';
import { useDrawerPages } from './useDrawerPages';
import { useReceivedCopy } from './useReceivedCopy';

/** The drawer leaves this much visible: the pair with its price above it, and the main tabs below. */
const UNCOVERED_HEIGHT = 190;
/** The drawer is at least this high, if its page is: the app may have started in a low window. */
const MIN_HEIGHT = 370;
const OPEN_HEIGHT = Math.max(
  Constants.screenHeight - Constants.statusBarHeight - Constants.safeBottom - UNCOVERED_HEIGHT,
  MIN_HEIGHT,
);

const pages = [
  { key: 'menu', title: 'menu' },
  { key: 'trade', title: 'trading' },
];

export interface BotDrawerHandle {
  /** Opens the drawer on the page that it showed last. */
  show(): void;
  close(): void;
}

interface BotDrawerProps {
  ref?: Ref<BotDrawerHandle>;
  /** Scrolls the bot list to the top, where the new bot will appear. */
  scrollToTop: () => void;
  /** The page below the drawer. */
  children: ReactNode;
}

/**
 * The drawer that creates a bot: a menu of bot types, then the form of the selected type. While it
 * is open, screen readers and the keyboard can't reach the page below, but taps can: the upper part
 * of the page stays visible.
 */
export const BotDrawer = ({ ref, scrollToTop, children }: BotDrawerProps) => {
  const isActive = usePageActive();
  const navigation = useNavigation();
  const {
    drawer,
    isVisible,
    onVisible,
    isCreating,
    goBack,
    item,
    copy,
    draft,
    show,
    close,
    choose,
    openForm,
  } = useDrawerPages();
  useImperativeHandle(ref, () => ({ show, close }), [show, close]);
  useReceivedCopy({ openForm, close });

  useEffect(() => {
    if (isVisible && isCreating) scrollToTop();
  }, [isVisible, isCreating, scrollToTop]);

  // Disables swiping between tabs while the drawer is open, because it would interfere with the
  // sliders of the form.
  useEffect(() => {
    if (!isVisible) return;
    navigation.setOptions({ swipeEnabled: false });
    // Enables swiping again when the drawer closes, or when it unmounts because the user signs out.
    return () => navigation.setOptions({ swipeEnabled: true });
  }, [navigation, isVisible]);

  // Asks `navigation`, not `isActive`: when the user returns to the app, this handler would
  // register again, and take the back key from a sheet that is open above the drawer.
  useBackPress(
    useCallback(() => {
      if (!isVisible || !navigation.isFocused()) return false;
      if (isCreating) goBack();
      else close();
      return true;
    }, [isVisible, navigation, isCreating, goBack, close]),
  );

  return (
    <View style={styles.page}>
      <View
        style={styles.page}
        aria-hidden={isVisible}
        // Keeps the native view. Otherwise Android and iOS would take all bots out of the screen, and
        // put them back, when the drawer opens or closes.
        collapsable={false}
      >
        {children}
      </View>
      <BottomDrawer
        ref={drawer}
        keyStr="drawer_bot_page"
        snapPoints={OPEN_HEIGHT}
        initialSnap={1}
        onVisible={onVisible}
        drawerHeader={() =>
          isCreating && item ? (
            <BotCreateHeader item={item} goBack={goBack} />
          ) : (
            <BotMenuHeader close={close} />
          )
        }
        drawerContent={
          <FormVisibleContext value={isActive && isVisible && isCreating}>
            <TickerPause isPaused={!isVisible}>
              <TabView
                navigationState={{ index: isCreating ? 1 : 0, routes: pages }}
                onIndexChange={() => {}}
                renderTabBar={() => null}
                swipeEnabled={false}
                keyboardDismissMode={keyboardDismissMode}
                renderScene={({ route }) =>
                  route.key === 'menu' ? (
                    <BotMenuPage onPressMenuItem={choose} />
                  ) : (
                    <BotCreatePage
                      key={draft}
                      orderType={item?.orderType}
                      copyTradeData={copy}
                      closeDrawer={close}
                    />
                  )
                }
              />
            </TickerPause>
          </FormVisibleContext>
        }
      />
    </View>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 } });
