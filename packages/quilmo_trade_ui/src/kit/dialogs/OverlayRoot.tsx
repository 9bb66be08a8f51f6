import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { createShared } from '../hooks/createShared';
import { ClosingShield } from '../widgets/ClosingShield';

/**
 * Toasts, alerts and their like lie above every screen and sheet. They are shown from plain
 * functions, so their list lives outside React, and `OverlayRoot` draws it.
 */
interface Overlay {
  id: number;
  content: ReactNode;
}

export interface OverlayHandle {
  /** May be called more than once. */
  destroy(): void;
}

const overlays = createShared<readonly Overlay[]>([]);
let lastId = 0;

export const showOverlay = (content: ReactNode): OverlayHandle => {
  lastId += 1;
  const id = lastId;
  overlays.change((shown) => [...shown, { id, content }]);
  return { destroy: () => overlays.change((shown) => shown.filter((each) => each.id !== id)) };
};

/** Mounted once, around all that overlays must cover and below the theme's provider. */
export const OverlayRoot = ({ children }: PropsWithChildren) => {
  const shown = overlays.useValue();
  return (
    <>
      {children}
      {shown.map(({ id, content }) => (
        <View key={id} style={styles.layer}>
          {content}
        </View>
      ))}
      <ClosingShield />
    </>
  );
};

const styles = StyleSheet.create({
  // Touches beside the overlay's own content reach the screen below.
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
});
