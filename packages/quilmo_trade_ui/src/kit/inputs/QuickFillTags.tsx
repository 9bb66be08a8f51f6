import { useColours } from '@kestrelvane/ui_base';
import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';
import { FittingRow } from '../widgets/FittingRow';

/** A tag that fills the field. A text is shown as a chip, an element is rendered as it is. */
export type QuickFillTag = string | ReactElement;

const GAP = 4;

interface QuickFillTagsProps {
  tags: readonly QuickFillTag[];
  style?: StyleProp<ViewStyle>;
  onSelect?: (index: number) => void;
}

export const QuickFillTags = ({ tags, style, onSelect }: QuickFillTagsProps) => {
  const colours = useColours();
  return (
    <FittingRow style={[styles.row, style]}>
      {tags.map((tag, index) => {
        const testID = `label_input_tagView_${index}`;
        return (
          <TouchableOpacity
            key={testID}
            testID={testID}
            onPress={() => onSelect?.(index)}
            // Enlarges each tag's touch area to the middle of the gap between neighbouring tags.
            hitSlop={{ top: 7, right: GAP / 2, bottom: 7, left: index === 0 ? 8 : GAP / 2 }}
          >
            {typeof tag === 'string' ? (
              <View style={[styles.chip, { backgroundColor: colours.field }]}>
                <PText style={[styles.text, { color: colours.text }]}>{tag}</PText>
              </View>
            ) : (
              tag
            )}
          </TouchableOpacity>
        );
      })}
    </FittingRow>
  );
};

const styles = StyleSheet.create({
  row: { marginRight: 8 },
  chip: {
    height: 30,
    justifyContent: 'center',
    marginLeft: GAP,
    paddingHorizontal: 8,
    borderRadius: 9,
  },
  text: { fontSize: 12, fontWeight: Constants.bold },
});
