/*
 * Turns the pager's position, counted in tabs, into a horizontal offset for the bar, using the
 * measured widths of the labels.
 */
import { useColours } from '@kestrelvane/ui_base';
import { Animated } from 'react-native';
import { getLabelStart, type LabelWidths } from './tabLabels';

const WIDTH = 16;

interface FocusMarkProps {
  position: Animated.AnimatedInterpolation<number>;
  labelDistance: number;
  labelInfos: readonly LabelWidths[];
}

/**
 * A short bar under the focused tab label. While the user swipes between pages, it moves with the
 * finger.
 */
export const FocusMark = ({ position, labelDistance, labelInfos }: FocusMarkProps) => {
  const { brand } = useColours();
  // An interpolation needs at least two points, so nothing is drawn for fewer labels.
  if (labelInfos.length < 2) return null;

  // Centres the bar under each label: one that starts at 100 and is 40 wide gives 100 + (40 - 16)
  // / 2 = 112.
  const starts = labelInfos.map(
    ({ focusedWidth }, index) =>
      getLabelStart(labelInfos, index, labelDistance) + (focusedWidth - WIDTH) / 2,
  );
  // Halfway between two tabs the bar is halfway between their offsets. Clamping stops it at the
  // first and last label.
  const translateX = position.interpolate({
    inputRange: starts.map((_, index) => index),
    outputRange: starts,
    extrapolate: 'clamp',
  });

  return (
    <Animated.View
      style={{
        position: 'absolute',
        left: 0,
        bottom: 4,
        width: WIDTH,
        height: 3,
        borderRadius: 1.5,
        backgroundColor: brand,
        transform: [{ translateX }],
      }}
    />
  );
};
