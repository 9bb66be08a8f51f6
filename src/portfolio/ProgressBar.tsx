import { useTheme } from '@kestrelvane/ui_base';
import { memo, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

interface ProgressBarProps {
  flex?: number;
  width?: number;
  height?: number;
  bgColor?: string;
  color?: string;
  /** A fraction. */
  progress: number;
  style?: StyleProp<ViewStyle>;
  borderRadius?: number;
}

/** A share of a whole. A short fill keeps its round start instead of becoming a drop. */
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
    const [track, setTrack] = useState(0);
    const filled = track * Math.min(1, Math.max(0, progress));
    const end = filled > borderRadius ? borderRadius : 0;
    return (
      <View
        style={[
          { flex, width, height, borderRadius, overflow: 'hidden' },
          { backgroundColor: bgColor ?? (isDark ? '#393C43' : '#F2F4F7') },
          style,
        ]}
        onLayout={({ nativeEvent }) => setTrack(nativeEvent.layout.width)}
      >
        <View
          style={{
            width: filled,
            height,
            borderTopLeftRadius: borderRadius,
            borderBottomLeftRadius: borderRadius,
            borderTopRightRadius: end,
            borderBottomRightRadius: end,
            backgroundColor: color ?? colorAccent,
          }}
        />
      </View>
    );
  },
);
