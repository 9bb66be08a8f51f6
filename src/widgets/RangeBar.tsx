/*
 * Draws a row of pills from which the user picks one range, as a radio group. The caller holds the
 * chosen range: a tap only reports a range through `onChoose`, and the marked pill changes when
 * the caller passes a new `chosen`.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Constants } from '../device/Constants';

/**
 * A range is both the React key of its pill and the value compared with `chosen`, so `ranges` must
 * not hold the same one twice.
 */
interface RangeBarProps<Range extends string | number> {
  /** Each range with the message id of its title. */
  ranges: readonly (readonly [range: Range, title: string])[];
  chosen: Range;
  /**
   * Also runs for a tap on the range that is already chosen.
   */
  onChoose: (range: Range) => void;
  style?: StyleProp<ViewStyle>;
}

export const RangeBar = <Range extends string | number>({
  ranges,
  chosen,
  onChoose,
  style,
}: RangeBarProps<Range>) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  return (
    <View role="radiogroup" style={[styles.bar, style]}>
      {ranges.map(([range, title]) => {
        // When `chosen` equals none of the ranges, no pill is marked.
        const isChosen = range === chosen;
        // The slop of 10 above and below asks for a touch height of 44 points around a pill 24
        // high.
        return (
          <Pressable
            key={range}
            style={[styles.range, isChosen && styles.chosen]}
            hitSlop={{ top: 10, bottom: 10 }}
            role="radio"
            aria-checked={isChosen}
            onPress={() => onChoose(range)}
          >
            <Text style={[styles.text, isChosen && styles.chosenText]}>{str(title)}</Text>
          </Pressable>
        );
      })}
    </View>
  );
};

const createStyles = (theme: ThemeData) => {
  const { brand, brandTint, textSoft } = coloursOf(theme);
  return StyleSheet.create({
    bar: { flexDirection: 'row', justifyContent: 'space-between' },
    range: {
      minWidth: 54,
      height: 24,
      borderRadius: 12,
      alignItems: 'center',
      justifyContent: 'center',
    },
    chosen: { backgroundColor: brandTint },
    text: { fontSize: 12, fontWeight: Constants.bold, color: textSoft },
    chosenText: { color: brand },
  });
};
