import { type PropsWithChildren, type ReactNode, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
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

let overlays: readonly Overlay[] = [];
let lastId = 0;
const listeners = new Set<() => void>();

const setOverlays = (next: readonly Overlay[]) => {
  overlays = next;
  for (const listener of listeners) {
    listener();
  }
};

export const showOverlay = (content: ReactNode): OverlayHandle => {
  lastId += 1;
  const id = lastId;
  setOverlays([...overlays, { id, content }]);
  return { destroy: () => setOverlays(overlays.filter((overlay) => overlay.id !== id)) };
};

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

const getOverlays = () => overlays;

/** Mounted once, around all that overlays must cover and below the theme's provider. */
export const OverlayRoot = ({ children }: PropsWithChildren) => {
  const shown = useSyncExternalStore(subscribe, getOverlays);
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
