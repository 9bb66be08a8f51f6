/*
 * Shows the header of a history list: a loading view, a centred note for an empty list, or
 * nothing. Loading comes first, so a `notice` passed at the same time stays hidden until loading
 * ends.
 */
import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import { Text, useColours, useStr } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';

interface HistoryListHeaderProps {
  isLoading: boolean;
  /** Message id of the note for an empty list; absent when the list has orders. */
  notice?: string;
}

export const HistoryListHeader = ({ isLoading, notice }: HistoryListHeaderProps) => {
  const str = useStr();
  const { textFaint } = useColours();
  if (isLoading) return <LoadingView style={styles.loading} />;
  if (!notice) return null;
  return (
    <View style={styles.empty}>
      <Text style={[styles.notice, { color: textFaint }]}>{str(notice)}</Text>
    </View>
  );
};

/**
 * The screen height is read once, when this module loads: with 800, the note is centred in an area
 * 600 high.
 */
const styles = StyleSheet.create({
  loading: { minHeight: 200 },
  empty: {
    height: Constants.screenHeight - 200,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 40,
  },
  notice: { fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
