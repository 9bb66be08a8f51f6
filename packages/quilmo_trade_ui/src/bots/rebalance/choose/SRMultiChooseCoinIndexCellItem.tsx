/*
 * Renders the card of one preset index: the publisher's picture, the titles, a description cut to
 * two lines, and the changes over 7, 30 and 180 days. The card keeps no state of its own and
 * reports a press through `onItemPress`. The picture's address is built by a separate exported
 * function, so that other views can show the same image.
 */
import {
  type DecimalInput,
  formatPercent,
  getTradeDependencyInstance,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { coloursOf, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import arrow from '../../../resource/images/arrow_right_16.png';
import type { SRIndexItem } from '../coins/presetIndices';

/**
 * Joins the host and the item's image path with a slash: a path of `a.png` gives the `avatarHost`
 * followed by `/a.png`. The host is read at each call, so the trade dependencies must be able to
 * supply a runtime host before a card renders.
 */
export const publisherPicture = ({ publisher_image }: SRIndexItem): { uri: string } => ({
  uri: `${getTradeDependencyInstance().getRunTimeHost().avatarHost}/${publisher_image}`,
});

/**
 * Only a value below zero takes the fall colour: -0.05 is shown as a fall, while 0 and 0.1 are
 * shown as a rise. The figure is nested in the outer text, so it stays in line with its title but
 * can have its own colour.
 */
const Change = ({ title, fraction }: { title: string; fraction: DecimalInput }) => {
  const styles = useStyle(createStyles);
  return (
    <PText style={styles.change}>
      {`${title}: `}
      <PText style={new SafeDecimal(fraction).lessThan(0) ? styles.fall : styles.rise}>
        {formatPercent(fraction, { plus: true })}
      </PText>
    </PText>
  );
};

interface SRMultiChooseCoinIndexCellItemProps {
  item: SRIndexItem;
  /**
   * Gets no item, so the list binds the item when it creates the handler.
   */
  onItemPress: () => void;
}

export const SRMultiChooseCoinIndexCellItem = ({
  item,
  onItemPress,
}: SRMultiChooseCoinIndexCellItemProps) => {
  const $st = useStr();
  const styles = useStyle(createStyles);
  return (
    <Pressable role="button" onPress={onItemPress} style={styles.card}>
      <View style={styles.header}>
        <Image source={publisherPicture(item)} style={styles.picture} />
        <View style={styles.titles}>
          <PText style={styles.title}>{item.title}</PText>
          <PText style={styles.publisher}>{item.publisher}</PText>
        </View>
        <Image source={arrow} style={styles.arrow} />
      </View>
      <PText numberOfLines={2} style={styles.description}>
        {item.description}
      </PText>
      <View style={styles.changes}>
        <Change title={$st('cmc_7d')} fraction={item.change_7d} />
        <Change title={$st('cmc_30d')} fraction={item.change_30d} />
        <Change title={$st('day_180')} fraction={item.change_180d} />
      </View>
    </Pressable>
  );
};

const createStyles = (theme: ThemeData) => {
  const { text, textSoft, textFaint, surface, rise, fall } = coloursOf(theme);
  // `titles` takes the width left between the picture and the arrow, which keeps the arrow at the
  // right edge. The picture's radius of 18 is half its size of 36 and makes it round, so the two
  // must change together.
  return StyleSheet.create({
    card: {
      marginHorizontal: 15,
      marginBottom: 10,
      padding: 15,
      gap: 10,
      borderRadius: 12,
      backgroundColor: surface,
    },
    header: { flexDirection: 'row', alignItems: 'center' },
    picture: { width: 36, height: 36, borderRadius: 18 },
    titles: { flex: 1, marginHorizontal: 10 },
    title: { fontSize: 15, fontWeight: Constants.bold, color: text },
    publisher: { marginTop: 2, fontSize: 11, color: textSoft },
    arrow: { width: 16, height: 16, tintColor: textFaint },
    description: { fontSize: 12, lineHeight: 18, color: textSoft },
    changes: { flexDirection: 'row', justifyContent: 'space-between' },
    change: { fontSize: 12, color: textSoft },
    rise: { fontWeight: Constants.bold, color: rise },
    fall: { fontWeight: Constants.bold, color: fall },
  });
};
