/*
 * Shows the title row of the bot list, which names the current filter and opens the filter sheet,
 * with a link to the order history beside it. The title is derived from the filter and the trade
 * selection on each render, so it follows a confirmed filter without any callback from the sheet.
 * Users without an account id are sent to the sign-in page and don't see the history link.
 */
import {
  StackBottomSheetType,
  UiUtils,
  useAppSheet,
  useBotFilterInfo,
} from '@kestrelvane/quilmo_trade_ui';
import { Text, type ThemeData, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../../device/Constants';
import arrowInDark from '../../../images/botFilter/bot_filter_down_arrow_black.png';
import arrowInLight from '../../../images/botFilter/bot_filter_down_arrow_white.png';
import clockIcon from '../../../images/icon/ic_clock.png';
import { AppRouterName } from '../../../navigation/routeNames';
import { useAccountInfo } from '../../../store/accountSlice';
import { useTradeSelectedInfo } from '../../../store/tradeSelectedSlice';
import { BotOrderFilter } from './BotOrderFilter';
import { botListTitle } from './botListTitle';

export const BotTitleView = () => {
  const str = useStr();
  const { isDark } = useTheme();
  const styles = useStyle(createStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const sheet = useAppSheet();
  const { userId } = useAccountInfo();
  // With all bot types and the current scope on a KuCoin key, this gives a title such as "My
  // bots(Kucoin)".
  const title = botListTitle(useBotFilterInfo(), useTradeSelectedInfo(), str);

  const openFilter = () => {
    if (!userId) navigation.navigate(AppRouterName.SignIn);
    else {
      // The sheet's content gets no props: it reads the filter itself and writes the result to the
      // shared provider.
      sheet.present(StackBottomSheetType.custom, <BotOrderFilter />, [UiUtils.autoHeight(489)]);
    }
  };

  // The clock takes its tint from the colour of the `history` style, so the icon and its label
  // keep the same colour in both themes.
  return (
    <View style={styles.row}>
      <Pressable style={styles.touch} role="button" onPress={openFilter}>
        <Text style={styles.title} numberOfLines={1}>
          {title}
        </Text>
        <Image source={isDark ? arrowInDark : arrowInLight} style={styles.arrow} />
      </Pressable>
      {userId ? (
        <Pressable
          style={styles.touch}
          role="button"
          onPress={() => navigation.navigate(AppRouterName.HistoryOrder, { position: 0 })}
        >
          <Image source={clockIcon} style={styles.clock} tintColor={styles.history.color} />
          <Text style={styles.history}>{str('trade_bot_grid_history')}</Text>
        </Pressable>
      ) : null}
    </View>
  );
};

/**
 * React Native doesn't shrink flex items by default. `touch` and `title` both need `flexShrink`,
 * so that a long title is cut to one line instead of pushing the arrow or the history link out of
 * the row.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    touch: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', height: 44 },
    title: {
      flexShrink: 1,
      fontSize: 16,
      fontWeight: Constants.bold,
      color: theme.colorTextAccent,
    },
    arrow: { width: 10, height: 6, marginLeft: 5 },
    clock: { width: 13, height: 13, marginRight: 4 },
    history: { fontSize: 12, color: theme.colorText },
  });
