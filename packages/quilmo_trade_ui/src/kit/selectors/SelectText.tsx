import { useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { PText } from '../text/PText';

interface SelectTextProps {
  text: string;
  selected?: boolean;
  /** Makes the text look disabled. Presses are still reported, so that the parent can say why. */
  disabled?: boolean;
  onSelected: (text: string) => void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

export const SelectText = ({
  text,
  selected = false,
  disabled = false,
  onSelected,
  style,
  textStyle,
}: SelectTextProps) => {
  const theme = useTheme();
  // Highlights the text as soon as it is pressed, before the parent has changed `selected`. The
  // highlight remains when the user then selects another text, so use this component only where a
  // selection closes the screen.
  const [isHighlighted, setHighlighted] = useState(selected);

  const press = () => {
    if (!disabled) {
      setHighlighted(!selected);
    }
    onSelected(text);
  };

  const hasWidth = StyleSheet.flatten(style)?.width !== undefined;
  const enabledColour = isHighlighted ? theme.c_FF7028_2 : theme.c_6E727D_2;
  return (
    <Pressable
      role="button"
      aria-selected={selected}
      onPress={press}
      hitSlop={6}
      style={[
        styles.pill,
        !hasWidth && styles.wide,
        {
          borderColor: isHighlighted ? theme.c_FF7028_2 : theme.c_DBDEE6_1,
          backgroundColor: selected ? theme.c_FFF1EA_1 : 'transparent',
        },
        style,
      ]}
    >
      <PText
        style={[styles.text, { color: disabled ? theme.c_DBDEE6_1 : enabledColour }, textStyle]}
      >
        {text}
      </PText>
    </Pressable>
  );
};

const styles = StyleSheet.create({
  pill: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 8,
    borderWidth: 0.5,
    borderRadius: 52,
  },
  wide: { paddingHorizontal: 20 },
  text: { fontSize: 14, fontWeight: '500' },
});
