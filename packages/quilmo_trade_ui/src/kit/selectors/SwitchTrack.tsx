import { useTheme } from '@kestrelvane/ui_base';
import { type ReactNode, useState } from 'react';
import {
  Animated,
  type DimensionValue,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { useKnobSlide } from './useKnobSlide';

interface SwitchTrackProps {
  /** Until the track has been laid out. */
  estimatedWidth: number;
  /** The knob's left edge, from the track's width. */
  knobLeft: (trackWidth: number) => number;
  knobWidth: DimensionValue;
  /** The track's edge that shows around the knob. */
  knobInset: number;
  knobRadius: number;
  height: number;
  borderRadius: number;
  useAnim?: boolean;
  style?: StyleProp<ViewStyle>;
  /** The touch areas that lie over the knob. */
  children: ReactNode;
}

/** The track of a segmented switch, with a knob below the chosen segment. */
export const SwitchTrack = ({
  estimatedWidth,
  knobLeft,
  knobWidth,
  knobInset,
  knobRadius,
  height,
  borderRadius,
  useAnim,
  style,
  children,
}: SwitchTrackProps) => {
  const theme = useTheme();
  const [width, setWidth] = useState(estimatedWidth);
  const left = useKnobSlide(knobLeft(width), useAnim);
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
      {children}
    </View>
  );
};

const styles = StyleSheet.create({
  // Not clipped: its segments can be touched a little above and below it.
  track: { flexDirection: 'row' },
  knob: { position: 'absolute' },
});
