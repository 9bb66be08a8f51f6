/*
 * Draws a list of options as radio rows and reports the key of a pressed one. The choice isn't
 * stored here: each render compares the keys with `defaultKey`, so the mark moves only when the
 * parent passes the new key back.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { Image, StyleSheet, View } from 'react-native';
import circleSelected from '../../resource/images/circle_selected.png';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';

export interface SheetSelectorItem {
  name: string;
  /** Passed to `onChange` when the user selects this row. */
  key: string;
}

interface RadioProps {
  /** The key of the chosen row. */
  defaultKey?: string;
  /**
   * The keys have to be unique: they identify the rows for React, and rows with the same key would
   * look chosen together.
   */
  items: readonly SheetSelectorItem[];
  /**
   * Called for a press on the chosen row, too.
   */
  onChange: (key: string) => void;
}

const Radio = ({ defaultKey, items, onChange }: RadioProps) => {
  const theme = useTheme();
  return (
    <View role="radiogroup">
      {items.map(({ name, key }) => {
        // Without a `defaultKey`, or with one that isn't listed, no row is chosen.
        const isChosen = key === defaultKey;
        return (
          <TouchableOpacity
            key={key}
            accessibilityRole="radio"
            aria-checked={isChosen}
            onPress={() => onChange(key)}
            style={styles.row}
            touchViewStyle={styles.content}
          >
            {isChosen ? (
              <Image
                source={circleSelected}
                style={[styles.mark, { tintColor: theme.c_FF7028_2 }]}
              />
            ) : (
              <View style={[styles.mark, styles.ring, { borderColor: theme.c_DBDEE6_1 }]} />
            )}
            <PText style={[styles.name, { color: isChosen ? theme.c_FF7028_1 : theme.c_292C33_1 }]}>
              {name}
            </PText>
          </TouchableOpacity>
        );
      })}
    </View>
  );
};

/**
 * The ring's border lies inside its 20 points, so both marks are equally wide and the name stays
 * in place. A name of two lines (42 points) fits the minimum height; a third makes the row grow.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  content: { flex: 1 },
  mark: { width: 20, height: 20 },
  ring: { borderWidth: 2, borderRadius: 11 },
  name: {
    flex: 1,
    marginLeft: 10,
    fontSize: 15,
    lineHeight: 21,
    fontWeight: Constants.bold,
  },
});

export default Radio;
