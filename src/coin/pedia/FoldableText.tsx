/*
 * Shows a text that, if it is long, is cut to a few lines and gets a button to unfold it. The text
 * is first laid out almost without a limit, and `measure` compares its height with that of the
 * folded text. Only a text that is clearly higher becomes foldable, and it then starts folded. The
 * count of measurements and the result last as long as the component is mounted.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { useRef, useState } from 'react';
import {
  Image,
  type LayoutChangeEvent,
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import arrowIcon from '../../images/coin/ic_drop_down_1.png';

interface FoldableTextProps {
  text: string;
  /** Number of lines that are visible while the text is folded. */
  foldLineNumber: number;
  /**
   * `measure` converts heights to lines with this value, so `textStyle` must not set another
   * `lineHeight`: it comes later in the style array and would win.
   */
  lineHeight: number;
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

/**
 * The limit for an unfolded text too: what goes beyond it stays cut off.
 */
const MAX_LINES = 100;
/**
 * How often the text's height is measured. Twice, because phones may lay out a text before its font
 * has loaded.
 */
const MAX_MEASUREMENTS = 2;

export const FoldableText = ({
  text,
  foldLineNumber,
  lineHeight,
  textStyle,
  style,
}: FoldableTextProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  // A ref, because counting a measurement needn't render anything.
  const measurements = useRef(0);
  const [isFoldable, setFoldable] = useState(false);
  const [isFolded, setFolded] = useState(true);

  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    const { height } = nativeEvent.layout;
    // A layout without height says nothing about the text, so it doesn't use up a measurement.
    if (measurements.current >= MAX_MEASUREMENTS || height === 0) return;
    measurements.current += 1;
    // One spare line absorbs small deviations in height. With 7 lines of 19, a text fits below
    // 152, although 7 lines are only 133 high.
    if (height < (foldLineNumber + 1) * lineHeight) return;
    // Folding changes the height and so causes another layout, which must not be measured.
    measurements.current = MAX_MEASUREMENTS;
    setFoldable(true);
  };

  return (
    <View style={style}>
      <Text
        style={[{ lineHeight }, textStyle]}
        numberOfLines={isFoldable && isFolded ? foldLineNumber : MAX_LINES}
        ellipsizeMode="tail"
        onLayout={measure}
      >
        {text}
      </Text>
      {isFoldable && (
        <Pressable
          style={styles.toggle}
          role="button"
          aria-expanded={!isFolded}
          hitSlop={8}
          onPress={() => setFolded(!isFolded)}
        >
          <Text style={styles.toggleText}>
            {str(isFolded ? 'category.description_unfold' : 'category.description_fold')}
          </Text>
          <Image
            source={arrowIcon}
            style={[styles.arrow, !isFolded && styles.upward]}
            tintColor={styles.toggleText.color}
          />
        </Pressable>
      )}
    </View>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    toggle: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-end', height: 36 },
    toggleText: { fontSize: 12, color: coloursOf(theme).brand },
    arrow: { width: 8, height: 8, marginLeft: 4 },
    upward: { transform: [{ rotate: '180deg' }] },
  });
