import type { PropsWithChildren } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface OverlayViewProps extends PropsWithChildren {
  /** Keeps touches from what lies below. */
  modal?: boolean;
  /** How much the layer darkens what lies below. */
  overlayOpacity?: number;
  style?: StyleProp<ViewStyle>;
}

/** Covers its parent, for instance a card while its bot is being changed. */
export const OverlayView = ({
  modal = true,
  overlayOpacity = 0.5,
  style,
  children,
}: OverlayViewProps) => (
  <View
    style={[
      styles.layer,
      !modal && styles.passingTouches,
      { backgroundColor: `rgba(0,0,0,${overlayOpacity})` },
      style,
    ]}
  >
    {children}
  </View>
);

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  // A browser knows `box-none` only from a style sheet, not from an inline style.
  passingTouches: { pointerEvents: 'box-none' },
});
