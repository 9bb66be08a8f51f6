/*
 * Shows the description and coin proportions of one index, with a button that chooses it as a
 * whole. All content comes from the route parameters; nothing is loaded here. The page doesn't
 * navigate away by itself: a press only calls `indexChosen`, and the callback from the opener has
 * to do the rest.
 */
import { coloursOf, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { useRouteParams } from '../../../kit/host/useRouteParams';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import { CoinProportionList } from '../coins/CoinProportionList';
import type { SRIndexItem } from '../coins/presetIndices';

export interface ImmutableIndexParams
  extends Pick<SRIndexItem, 'title' | 'description' | 'portfolio'> {
  /**
   * Called without arguments, so the opener must bind the index in the callback, and must also
   * close this page there.
   */
  indexChosen: () => void;
}

/**
 * The page of a preset index, which is a basket of coins that the operator recommends. The user can
 * choose the whole index, but not change its coins.
 */
export const SRMultiChooseCoinImmutable = () => {
  const $st = useStr();
  const styles = useStyle(createStyles);
  const {
    title = '',
    description,
    portfolio,
    indexChosen,
  } = useRouteParams<ImmutableIndexParams>();
  const navigation = useNavigation();
  // A layout effect sets the header title before the screen is painted, so that no other title
  // flashes up first. It runs again only when the title or the navigation object changes; a
  // missing title becomes an empty string.
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);
  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.card}>
          <PText style={styles.description}>{description}</PText>
        </View>
        <View style={styles.coins}>
          <CoinProportionList portfolio={portfolio} />
        </View>
      </ScrollView>
      <TradeButton text={$st('choose')} onPress={() => indexChosen?.()} style={styles.choose} />
    </View>
  );
};

/**
 * A function rather than a constant, since the colours depend on the theme that `useStyle` works
 * with.
 */
const createStyles = (theme: ThemeData) => {
  const { ground, surface, textSoft } = coloursOf(theme);
  return StyleSheet.create({
    page: { flex: 1, backgroundColor: ground },
    content: { padding: 15, gap: 12 },
    card: { padding: 15, borderRadius: 12, backgroundColor: surface },
    description: { fontSize: 13, lineHeight: 19, color: textSoft },
    coins: { borderRadius: 12, overflow: 'hidden', backgroundColor: surface },
    choose: { marginHorizontal: 15, marginTop: 10, marginBottom: Constants.bottomOffset },
  });
};
