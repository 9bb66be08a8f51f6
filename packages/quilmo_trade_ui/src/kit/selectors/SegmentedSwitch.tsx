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

/** What the owner of a switch may change of its look. */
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
  /** The index of the chosen title. */
  chosen: number;
  onPress: (index: number) => void;
  selectedTitleStyle?: TextStyle;
  height: number;
  /** The knob's left edge, from the track's width. */
  knobLeft: (trackWidth: number) => number;
  knobWidth: DimensionValue;
  /** The track's edge that shows around the knob. */
  knobInset: number;
  knobRadius: number;
}

/** A row of titles on a track, with a knob below the chosen one. */
export const SegmentedSwitch = ({
  titles,
  chosen,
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
          // biome-ignore lint/suspicious/noArrayIndexKey: a title may stand there twice
          key={index}
          role="radio"
          aria-checked={index === chosen}
          onPress={() => onPress(index)}
          hitSlop={{ top: 6, bottom: 6 }}
          style={styles.segment}
        >
          <PText numberOfLines={1} style={[titleStyle, index === chosen ? selected : normal]}>
            {title}
          </PText>
        </Pressable>
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  // Not clipped: its segments can be touched a little above and below it.
  track: { flexDirection: 'row' },
  knob: { position: 'absolute' },
  segment: { flex: 1, height: '100%', alignItems: 'center', justifyContent: 'center' },
});
