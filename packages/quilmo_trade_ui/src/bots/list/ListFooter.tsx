/*
 * Renders the end of a bot list: a spinner with a loading text while bots are requested, a closing
 * text once there are no more, and optionally a link to the finished arbitrage bots. The paging
 * state comes from the `paging` stream of the list's data and is copied into React state, so the
 * footer renders again by itself when paging changes. Whether the list is empty and whether the
 * link belongs there is left to the parent.
 */
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ActivityIndicator, Image, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../kit/buttons/TouchableOpacity';
import { PText } from '../../kit/text/PText';
import historyOnDark from '../../resource/images/girdV2/fsa_history_order_black.png';
import historyOnLight from '../../resource/images/girdV2/fsa_history_order_white.png';
import type { BotListData } from './BotListData';

interface ListFooterProps {
  data: BotListData;
  isEmpty: boolean;
  /** Whether to show a link to the finished arbitrage bots, which have a list of their own. */
  hasArbitrageHistory: boolean;
}

const ArbitrageHistoryLink = () => {
  const theme = useTheme();
  const $st = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  return (
    <TouchableOpacity
      onPress={() => navigation.navigate('FSAHistoryOrderPage')}
      hitSlop={12}
      style={styles.row}
    >
      <Image source={theme.isLight ? historyOnLight : historyOnDark} style={styles.icon} />
      <PText style={[styles.text, { color: coloursOf(theme).text }]}>
        {$st('trade_bot_grid_history')}
      </PText>
    </TouchableOpacity>
  );
};

export const ListFooter = ({ data, isEmpty, hasArbitrageHistory }: ListFooterProps) => {
  const theme = useTheme();
  const $st = useStr();
  const [{ isRefreshing, noMoreData }, setPaging] = useState(data.paging.value);

  // If the footer gets other data, it must leave the old stream, or the old list would go on
  // changing its texts.
  useEffect(() => {
    const subscription = data.paging.subscribe(setPaging);
    return () => subscription.unsubscribe();
  }, [data]);

  // An empty list without further pages has no footer at all, so the history link is missing there
  // too.
  if (noMoreData && isEmpty) return null;
  // The end of the list takes precedence: if both flags are set, the closing text appears without
  // a spinner.
  const hasMessage = noMoreData || isRefreshing;
  return (
    <View style={hasMessage ? styles.tall : styles.low}>
      {hasMessage && (
        <View style={styles.row}>
          {!noMoreData && <ActivityIndicator size="small" color={theme.colorLoading} />}
          <PText style={[styles.text, { color: coloursOf(theme).text }]}>
            {$st(noMoreData ? 'loading_no_more_data' : 'loading_more_data')}
          </PText>
        </View>
      )}
      {hasArbitrageHistory && <ArbitrageHistoryLink />}
    </View>
  );
};

const styles = StyleSheet.create({
  tall: { height: 150, paddingBottom: 70, alignItems: 'center', justifyContent: 'center', gap: 8 },
  low: { height: 100, alignItems: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 14, height: 14 },
  text: { fontSize: 12 },
});
