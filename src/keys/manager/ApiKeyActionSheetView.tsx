/*
 * Shows what the user can do with one key: update, trade with a bot or by hand, rename and delete.
 * Which rows appear depends on whether the key has expired and whether its exchange supports spot
 * trading. Most rows first close the sheet and then navigate or start the deletion. Renaming
 * instead presents its form while the sheet is still open, with a larger height.
 */
import { PButton, PButtonType, SheetScrollView, SheetTitle } from '@kestrelvane/quilmo_trade_ui';
import { checkMarketSupportSpotTrade } from '@kestrelvane/trade_lib';
import { coloursOf, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import botIcon from '../../images/keys/key_bot.png';
import deleteIcon from '../../images/keys/key_delete.png';
import manualIcon from '../../images/keys/key_manual.png';
import renameIcon from '../../images/keys/key_rename.png';
import updateIcon from '../../images/keys/key_update.png';
import { AppSheetSnap, useAppSheet } from '../../navigation/AppSheet';
import { AppRouterName, MainRouterName, TradeRouterName } from '../../navigation/routeNames';
import type { KeyInfo } from '../../store/AppStoreState';
import { useAccountInfo } from '../../store/accountSlice';
import { useKeyInfoList } from '../../store/keyInfoSlice';
import { toDisplayName } from '../keyInfoList';
import { updateTradeSelectedInfo } from '../tradeSelection';
import { ApiKeyActionItemView } from './ApiKeyActionItemView';
import { ApiKeyRenameActionSheetView } from './ApiKeyRenameActionSheetView';
import { deleteFromList } from './deleteFromList';

/**
 * Marks the only action here that can't be undone.
 */
const DELETE_COLOUR = '#F04866';

interface ApiKeyActionSheetViewProps {
  keyInfo: KeyInfo;
  navigation: NavigationProp<ParamListBase>;
}

export const ApiKeyActionSheetView = ({ keyInfo, navigation }: ApiKeyActionSheetViewProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  const { userId } = useAccountInfo();
  // The whole list is needed besides `keyInfo`, because `updateTradeSelectedInfo` takes it
  // together with the id of the chosen key.
  const { keyInfos } = useKeyInfoList();
  // Decides two things: whether there is a row for manual trading, and whether the bot page opens
  // for futures. With spot support, the bot row passes `isFuture` = false and the manual row is
  // shown; without it, the bot row passes true and the manual row is left out.
  const canTradeSpot = checkMarketSupportSpotTrade(keyInfo.exchange);

  // Returns a press handler and runs nothing while rendering. The sheet is dismissed before `act`,
  // so that it doesn't stay open over the page or the question that `act` brings up.
  const afterClosing = (act: () => void) => () => {
    sheet.dismiss();
    act();
  };
  const trade = (page: TradeRouterName, isFuture: boolean) =>
    afterClosing(() => {
      // The selection is written before the navigation, so that the trade page finds this key
      // already selected when it opens.
      updateTradeSelectedInfo(keyInfos, { keyId: keyInfo.key_id, isFuture });
      // The target is nested: the main screen, in it the trade screen, and in that the page given
      // by `page`.
      navigation.navigate(AppRouterName.Main, {
        screen: MainRouterName.Trade,
        params: { screen: page },
      });
    });

  return (
    <View style={styles.sheet}>
      <SheetTitle title={toDisplayName(keyInfo)} />
      <SheetScrollView style={styles.rows}>
        {keyInfo.isExpired && (
          <ApiKeyActionItemView
            icon={updateIcon}
            title={str('update_api')}
            onPress={afterClosing(() => navigation.navigate(AppRouterName.UpdateKey, { keyInfo }))}
          />
        )}
        <ApiKeyActionItemView
          icon={botIcon}
          title={str('trade_title_bot')}
          onPress={trade(TradeRouterName.Bot, !canTradeSpot)}
        />
        {canTradeSpot && (
          <ApiKeyActionItemView
            icon={manualIcon}
            title={str('trade_title_manual')}
            onPress={trade(TradeRouterName.Manual, false)}
          />
        )}
        <ApiKeyActionItemView
          icon={renameIcon}
          title={str('menu_item_api_rename')}
          onPress={() =>
            sheet.present(<ApiKeyRenameActionSheetView keyInfo={keyInfo} />, {
              snapPoints: [AppSheetSnap.large],
            })
          }
        />
        <ApiKeyActionItemView
          icon={deleteIcon}
          title={str('menu_item_api_delete')}
          tintColor={DELETE_COLOUR}
          onPress={afterClosing(() => {
            // Without a signed-in user there is no list to delete from, so the press only closes
            // the sheet. Otherwise `deleteFromList` asks for confirmation where needed and shows
            // the result itself, which is why nothing here waits for it.
            if (userId) deleteFromList(keyInfo, userId);
          })}
        />
      </SheetScrollView>
      <PButton type={PButtonType.close} onPress={sheet.dismiss} />
    </View>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    sheet: {
      flex: 1,
      alignItems: 'center',
      paddingHorizontal: 24,
      paddingBottom: Constants.safeBottom + 12,
      backgroundColor: coloursOf(theme).surface,
    },
    rows: { alignSelf: 'stretch', marginBottom: 6 },
  });
