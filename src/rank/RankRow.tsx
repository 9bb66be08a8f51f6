/*
 * Lays out one entry of a rank list, and the letter circle that can stand in for an avatar.
 * `RankRow` gets finished texts and a ready avatar from its caller, so it knows nothing of the
 * kind of entry it shows. Both components take their styles from `createStyles`, which builds them
 * from the theme.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import { AutoFitText } from '../widgets/AutoFitText';
import type { RankEntry } from './rankRecords';
import { useCircleTitle } from './useCircleTitle';

/**
 * The circle's radius is half of this, so 44 gives 22 and the shape stays round at another size. A
 * picture passed as `avatar` can use it to match the circle.
 */
export const AVATAR_SIZE = 44;

interface RankRowProps {
  /**
   * Placed in the row without a wrapper, so it must bring its own size.
   */
  avatar: ReactNode;
  title: string;
  /**
   * Shown as it is, like the other texts here: formatting and translation are up to the caller.
   * The row itself translates only the text of the pill.
   */
  figure: string;
  figureLabel: string;
  detail: string;
  /**
   * Runs for a press anywhere on the row. The pill looks like a button but has no handler of its
   * own.
   */
  onPress: () => void;
}

/**
 * The row has a fixed height of 80. The three lines need 18 + 20 + 16 = 54 of it, which is why the
 * title is held to one line: a second would make it 72.
 */
export const RankRow = ({ avatar, title, figure, figureLabel, detail, onPress }: RankRowProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  return (
    <Pressable style={styles.row} role="button" onPress={onPress}>
      {avatar}
      <View style={styles.lines}>
        <Text style={styles.title} numberOfLines={1}>
          {title}
        </Text>
        <View style={styles.figures}>
          <Text style={styles.figure}>{figure}</Text>
          <AutoFitText style={styles.figureLabel}>{figureLabel}</AutoFitText>
        </View>
        <AutoFitText style={styles.detail}>{detail}</AutoFitText>
      </View>
      <View style={styles.pill}>
        <AutoFitText style={styles.pillText}>{str('button_copy')}</AutoFitText>
      </View>
    </Pressable>
  );
};

export const AccountCircle = ({ account }: Pick<RankEntry, 'account'>) => {
  const styles = useStyle(createStyles);
  // The colour depends on the account and not on the theme, so it is added inline and not in
  // `createStyles`.
  const [backgroundColor, letter] = useCircleTitle(account);
  return (
    <View style={[styles.circle, { backgroundColor }]}>
      <Text style={styles.letter}>{letter}</Text>
    </View>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    row: {
      height: 80,
      flexDirection: 'row',
      alignItems: 'center',
      marginTop: 10,
      marginHorizontal: 12,
      paddingHorizontal: 12,
      borderRadius: 12,
      backgroundColor: colours.surface,
    },
    lines: { flex: 1, marginHorizontal: 12 },
    title: { fontSize: 14, lineHeight: 18, fontWeight: Constants.bold, color: colours.text },
    figure: { fontSize: 14, lineHeight: 20, fontWeight: Constants.bold, color: colours.rise },
    figures: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    figureLabel: { flexShrink: 1, fontSize: 11, lineHeight: 20, color: colours.rise },
    detail: { fontSize: 11, lineHeight: 16, color: colours.textSoft },
    pill: {
      minWidth: 60,
      maxWidth: 100,
      height: 28,
      paddingHorizontal: 12,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 14,
      backgroundColor: colours.brandTint,
    },
    pillText: { fontSize: 13, fontWeight: Constants.bold, color: colours.brand },
    circle: {
      width: AVATAR_SIZE,
      height: AVATAR_SIZE,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: AVATAR_SIZE / 2,
    },
    letter: { fontSize: 20, fontWeight: 'bold', color: '#FFFFFF' },
  });
};
