/*
 * Draws a bar whose filled part is a fraction of the track's measured width, so it works with a
 * fixed width as well as with `flex`.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { memo, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

interface ProgressBarProps {
  flex?: number;
  width?: number;
  height?: number;
  bgColor?: string;
  color?: string;
  /** The filled fraction of the bar, from 0 to 1. */
  progress: number;
  style?: StyleProp<ViewStyle>;
  borderRadius?: number;
}

/** While the filled part is short, only its left end is round. */
export const ProgressBar = memo(
  ({
    flex,
    width,
    height = 9,
    bgColor,
    color,
    progress,
    style,
    borderRadius = height,
  }: ProgressBarProps) => {
    const { isDark, colorAccent } = useTheme();
    // Stays 0 until the first layout is reported, so the filled part appears only after that.
    // Later layout changes update it as well.
    const [trackWidth, setTrackWidth] = useState(0);
    // Limits the fraction first: on a track of 160, 0.25 fills 40, 1.2 fills 160 and -0.1 fills
    // nothing.
    const filledWidth = trackWidth * Math.min(1, Math.max(0, progress));
    // With a radius of 9, a filled width of 8 ends square and one of 10 ends round.
    const endRadius = filledWidth > borderRadius ? borderRadius : 0;
    return (
      <View
        style={[
          { flex, width, height, borderRadius, overflow: 'hidden' },
          { backgroundColor: bgColor ?? (isDark ? '#393C43' : '#F2F4F7') },
          style,
        ]}
        onLayout={({ nativeEvent }) => setTrackWidth(nativeEvent.layout.width)}
      >
        <View
          style={{
            width: filledWidth,
            height,
            borderTopLeftRadius: borderRadius,
            borderBottomLeftRadius: borderRadius,
            borderTopRightRadius: endRadius,
            borderBottomRightRadius: endRadius,
            backgroundColor: color ?? colorAccent,
          }}
        />
      </View>
    );
  },
);
