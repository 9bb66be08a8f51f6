import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { createSharedState } from '../hooks/createSharedState';
import { ClosingShield } from '../presses/ClosingShield';
import { LayerLevel, ModalFocus, ScreenLayer } from '../widgets/ScreenLayer';

/**
 * A toast, dialog or the like, above all screens and sheets. Plain functions show overlays, so the
 * list of overlays lives outside React, and `OverlayRoot` renders it.
 */
interface Overlay {
  id: number;
  kind: OverlayKind;
  content: ReactNode;
}

/**
 * A dialog hides everything behind it from screen readers and the keyboard. A sheet does this
 * itself, from when it has loaded until it slides away. A non-modal overlay, such as a toast, hides
 * nothing and is never hidden.
 */
type OverlayKind = 'dialog' | 'sheet' | 'nonModal';

export interface OverlayHandle {
  /** Removes the overlay. May be called more than once. */
  destroy(): void;
}

const overlays = createSharedState<readonly Overlay[]>([]);
let lastId = 0;

export const showOverlay = (content: ReactNode, kind: OverlayKind = 'dialog'): OverlayHandle => {
  lastId += 1;
  const id = lastId;
  overlays.update((visibleOverlays) => [...visibleOverlays, { id, kind, content }]);
  return {
    destroy: () =>
      overlays.update((visibleOverlays) => visibleOverlays.filter((each) => each.id !== id)),
  };
};

/**
 * Renders all overlays. Mounted once, around everything that they cover and inside the provider of
 * the theme.
 */
export const OverlayRoot = ({ children }: PropsWithChildren) => {
  const visibleOverlays = overlays.useValue();
  return (
    <>
      {children}
      {visibleOverlays.map(({ id, kind, content }) =>
        kind === 'nonModal' ? (
          <View key={id} style={styles.nonModal}>
            {content}
          </View>
        ) : (
          <ScreenLayer key={id} level={LayerLevel.firstDialog + id}>
            {content}
            {kind === 'dialog' && <ModalFocus />}
          </ScreenLayer>
        ),
      )}
      <ClosingShield />
    </>
  );
};

const styles = StyleSheet.create({
  // Touches beside the content of the overlay reach the screen below.
  nonModal: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
});
