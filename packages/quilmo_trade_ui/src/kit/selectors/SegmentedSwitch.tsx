import { useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import {
  Animated,
  type DimensionValue,
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { useAnimatedNumber } from '../hooks/useAnimatedNumber';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';

/** The style properties that every switch accepts. */
export interface SwitchLook {
  titleStyle?: StyleProp<TextStyle>;
  titleColor?: string;
  selectedTitleColor?: string;
  useAnim?: boolean;
  height?: number;
  borderRadius?: number;
  style?: StyleProp<ViewStyle>;
}

interface SegmentedSwitchProps extends SwitchLook {
  titles: readonly string[];
  selectedIndex: number;
  onPress: (index: number) => void;
  selectedTitleStyle?: TextStyle;
  height: number;
  /** Returns the distance of the knob from the left end of a track with this width. */
  knobLeft: (trackWidth: number) => number;
  knobWidth: DimensionValue;
  /** The distance from the knob to the upper and lower edge of the track. */
  knobInset: number;
  knobRadius: number;
}

/** A row of titles on a track, with a knob behind the selected one. */
export const SegmentedSwitch = ({
  titles,
  selectedIndex,
  onPress,
  titleStyle,
  selectedTitleStyle,
  titleColor,
  selectedTitleColor,
  useAnim = false,
  height,
  borderRadius,
  style,
  knobLeft,
  knobWidth,
  knobInset,
  knobRadius,
}: SegmentedSwitchProps) => {
  const theme = useTheme();
  const [width, setWidth] = useState(Constants.screenWidth / titles.length);
  const left = useAnimatedNumber(knobLeft(width), useAnim);
  const normal = { color: titleColor ?? theme.c_AEB2BD_1 };
  const selected = [{ color: selectedTitleColor ?? theme.quilmo }, selectedTitleStyle];
  return (
    <View
      role="radiogroup"
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[
        styles.track,
        { height, borderRadius, backgroundColor: theme.c_F2F4F7_121317 },
        style,
      ]}
    >
      <Animated.View
        style={[
          styles.knob,
          {
            top: knobInset,
            bottom: knobInset,
            left,
            width: knobWidth,
            borderRadius: knobRadius,
            backgroundColor: theme.c_FFFFFF_4,
          },
        ]}
      />
      {titles.map((title, index) => (
        <Pressable
          // biome-ignore lint/suspicious/noArrayIndexKey: titles may repeat
          key={index}
          role="radio"
          aria-checked={index === selectedIndex}
          onPress={() => onPress(index)}
          hitSlop={{ top: 6, bottom: 6 }}
          style={styles.segment}
        >
          <PText
            numberOfLines={1}
            style={[titleStyle, index === selectedIndex ? selected : normal]}
          >
            {title}
          </PText>
        </Pressable>
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  // The track has no `overflow: hidden`, so that the segments can also be touched slightly above
  // and below it.
  track: { flexDirection: 'row' },
  knob: { position: 'absolute' },
  segment: { flex: 1, height: '100%', alignItems: 'center', justifyContent: 'center' },
});
