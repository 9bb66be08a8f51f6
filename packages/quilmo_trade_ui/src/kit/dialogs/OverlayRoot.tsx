import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { createSharedState } from '../hooks/createSharedState';
import { ClosingShield } from '../widgets/ClosingShield';
import { LayerLevel, ModalFocus, ScreenLayer } from '../widgets/ScreenLayer';

/**
 * Toasts, alerts and their like lie above every screen and sheet. They are shown from plain
 * functions, so their list lives outside React, and `OverlayRoot` draws it.
 */
interface Overlay {
  id: number;
  kind: OverlayKind;
  content: ReactNode;
}

/**
 * A dialog hides what lies behind it from screen readers and the keyboard. A sheet does so by itself,
 * from when it has loaded until it slides away. A note hides nothing, and nothing hides it.
 */
type OverlayKind = 'dialog' | 'sheet' | 'nonModal';

export interface OverlayHandle {
  /** May be called more than once. */
  destroy(): void;
}

const overlays = createSharedState<readonly Overlay[]>([]);
let lastId = 0;

export const showOverlay = (content: ReactNode, kind: OverlayKind = 'dialog'): OverlayHandle => {
  lastId += 1;
  const id = lastId;
  overlays.update((shown) => [...shown, { id, kind, content }]);
  return { destroy: () => overlays.update((shown) => shown.filter((each) => each.id !== id)) };
};

/** Mounted once, around all that overlays must cover and below the theme's provider. */
export const OverlayRoot = ({ children }: PropsWithChildren) => {
  const shown = overlays.useValue();
  return (
    <>
      {children}
      {shown.map(({ id, kind, content }) =>
        kind === 'nonModal' ? (
          <View key={id} style={styles.note}>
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
  // Touches beside the note reach the screen below.
  note: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
});
