/*
 * Decides what a user sees of their bots: a loading view, a guide, or the running bots with a
 * drawer for creating new ones. `BotPage` first settles whether there is a user with at least one
 * key, and `BotListPage` then waits for a selection and its data provider. Two refs link the
 * children: the floating button opens the drawer through one, and the drawer scrolls the list
 * through the other.
 */
import { type BotOrderListHandle, StoreLoadingView } from '@kestrelvane/quilmo_trade_ui';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { NativeModules } from 'react-native';
import { useAreKeysKnown } from '../../keys/useAreKeysKnown';
import { useSelectedDataProvider } from '../../keys/useDataProvider';
import { AppRouterName } from '../../navigation/routeNames';
import { useAccountInfo } from '../../store/accountSlice';
import { useKeyInfoList } from '../../store/keyInfoSlice';
import { useTradeSelectedInfo } from '../../store/tradeSelectedSlice';
import { BotDrawer, type BotDrawerHandle } from './drawer/BotDrawer';
import { FloatingBotButton } from './FloatingBotButton';
import { BotGuideView } from './guide/BotGuideView';
import { RunningBots } from './RunningBots';

const BotListPage = () => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const selected = useTradeSelectedInfo();
  const provider = useSelectedDataProvider();
  const drawer = useRef<BotDrawerHandle>(null);
  const list = useRef<BotOrderListHandle>(null);
  // Keeps one identity across renders. `BotDrawer` has this callback in the dependencies of an
  // effect, so a new function would scroll the list again on renders while the form is open.
  const scrollToTop = useCallback(() => list.current?.backToTop(), []);

  if (!selected || !provider) return <StoreLoadingView />;
  const { baseDisplay, quote } = selected.symbol;
  const openSettings = () => {
    NativeModules.Haptics.trigger('impactLight');
    navigation.navigate(AppRouterName.BotCreateBtnSetting);
  };
  return (
    <BotDrawer ref={drawer} scrollToTop={scrollToTop}>
      <RunningBots ref={list} selected={selected} provider={provider} />
      <FloatingBotButton
        base={baseDisplay}
        quote={quote}
        onPress={() => drawer.current?.show()}
        onLongPress={openSettings}
      />
    </BotDrawer>
  );
};

export const BotPage = () => {
  const areKeysKnown = useAreKeysKnown();
  const { userId } = useAccountInfo();
  const { keyInfos } = useKeyInfoList();
  // Must precede the check of the list: until the keys are known, an empty list doesn't prove that
  // the user has none.
  if (!areKeysKnown) return <StoreLoadingView />;
  if (!userId || keyInfos.length === 0) return <BotGuideView />;
  return <BotListPage />;
};
