import type { PropsWithChildren } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useCover } from './Coverable';

interface OverlayViewProps extends PropsWithChildren {
  /** Whether the layer blocks touches on the content below it. */
  modal?: boolean;
  /** The opacity of the black layer, from 0 to 1. */
  overlayOpacity?: number;
  style?: StyleProp<ViewStyle>;
}

/** A dark layer that covers its parent, for instance a card while its bot is being changed. */
export const OverlayView = ({
  modal = true,
  overlayOpacity = 0.5,
  style,
  children,
}: OverlayViewProps) => {
  useCover();
  return (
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
};

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  // A browser knows `box-none` only from a style sheet, not from an inline style.
  passingTouches: { pointerEvents: 'box-none' },
});
