/*
 * Draws a boolean setting as two segments side by side, one of which is chosen. It keeps no state:
 * a tap calls `onChange`, and the highlight moves only when the caller renders the row again with
 * the new `value`.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';

interface SwitchRowProps {
  title: string;
  value: boolean;
  /**
   * Called on every tap, also with the value that is already set. The caller should store the
   * argument and not flip its own value, or a tap on the selected option would change the setting.
   */
  onChange: (value: boolean) => void;
}

/** A setting with the options "on" and "off". A tap on the selected option changes nothing. */
export const SwitchRow = ({ title, value, onChange }: SwitchRowProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  return (
    <>
      <Text style={styles.title}>{title}</Text>
      <View style={styles.track} role="radiogroup" aria-label={title}>
        {[false, true].map((choice) => {
          // "Off" comes first because the list starts with `false`. With `value` false, the first
          // segment is chosen and the second is not.
          const isChosen = choice === value;
          return (
            <Pressable
              key={String(choice)}
              style={[styles.segment, isChosen && styles.chosenSegment]}
              role="radio"
              aria-checked={isChosen}
              onPress={() => onChange(choice)}
            >
              <Text style={[styles.text, isChosen && styles.chosenText]}>
                {str(choice ? 'kline_indicator_switch_on' : 'kline_indicator_switch_off')}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </>
  );
};

/**
 * The radii follow from the heights. The track is 40 high with a radius of 20; its padding of 2 on
 * each side leaves 36 for a segment, hence 18. Change them together to keep the ends round.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    title: { marginTop: 24, fontSize: 14, fontWeight: Constants.bold, color: colours.text },
    track: {
      flexDirection: 'row',
      height: 40,
      marginTop: 12,
      padding: 2,
      borderRadius: 20,
      backgroundColor: theme.c_F2F4F7_121317,
    },
    segment: { flex: 1, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
    chosenSegment: {
      backgroundColor: theme.c_FFFFFF_4,
      shadowColor: '#000000',
      shadowOffset: { width: 0, height: 1 },
      shadowOpacity: 0.12,
      shadowRadius: 3,
      elevation: 2,
    },
    text: { fontSize: 14, color: colours.textFaint },
    chosenText: { fontWeight: Constants.bold, color: colours.brand },
  });
};
