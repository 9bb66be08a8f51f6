import {
  createContext,
  type PropsWithChildren,
  type RefObject,
  useContext,
  useEffect,
  useMemo,
  useRef,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { createSharedState } from '../hooks/createSharedState';
import { hiddenIf } from './hiddenIf';
import { moveFocusInto } from './moveFocus';

/**
 * The stacking order of the screen. Each dialog has its own level, above the dialogs that were
 * opened before it.
 */
export const LayerLevel = {
  pages: 0,
  tradeSheet: 1,
  appSheet: 2,
  firstDialog: 3,
  nativeModal: Number.POSITIVE_INFINITY,
} as const;

interface Layer {
  level: number;
  /** The views of the layers that contain this one, from the outermost on, and last its own. */
  views: readonly RefObject<View | null>[];
}

const LayerContext = createContext<Layer>({ level: LayerLevel.pages, views: [] });

/** The layers of all open dialogs and sheets. */
const openModals = createSharedState<readonly Layer[]>([]);

interface ScreenLayerProps extends PropsWithChildren {
  level: number;
}

/**
 * A part of the screen that dialogs and sheets of a higher level cover, unless they belong to a page
 * inside this layer. While one of them is open, screen readers and the keyboard can't reach this
 * layer. Toasts are outside of all layers, so that screen readers can always read them.
 */
export const ScreenLayer = ({ level, children }: ScreenLayerProps) => {
  const view = useRef<View>(null);
  const outerLayer = useContext(LayerContext);
  const layer = useMemo(() => {
    // A native modal lies outside of the layer that renders it.
    const outerViews = level === LayerLevel.nativeModal ? [] : outerLayer.views;
    return { level, views: [...outerViews, view] };
  }, [level, outerLayer]);
  const isCovered = openModals
    .useValue()
    .some((modal) => modal.level > level && !modal.views.includes(view));
  return (
    <LayerContext value={layer}>
      <View
        ref={view}
        {...hiddenIf(isCovered)}
        // Keeps the layer's native view. Otherwise Android and iOS would move all views of the
        // layer when it gets covered.
        collapsable={false}
        style={level === LayerLevel.pages ? styles.pages : styles.above}
      >
        {children}
      </View>
    </LayerContext>
  );
};

/**
 * Rendered by a dialog or sheet while it is open. Makes all lower layers unreachable and moves the
 * focus into the layer of the dialog. Afterwards the focus returns to the control that opened the
 * dialog.
 */
export const ModalFocus = () => {
  const layer = useContext(LayerContext);
  useEffect(() => {
    const modal = { ...layer };
    openModals.update((modals) => [...modals, modal]);
    const view = layer.views.at(-1)?.current;
    const returnFocus = view && moveFocusInto(view);
    return () => {
      openModals.update((modals) => modals.filter((each) => each !== modal));
      returnFocus?.();
    };
  }, [layer]);
  return null;
};

const styles = StyleSheet.create({
  pages: { flex: 1 },
  // Touches beside the layer's own content reach the layers below.
  above: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
});
