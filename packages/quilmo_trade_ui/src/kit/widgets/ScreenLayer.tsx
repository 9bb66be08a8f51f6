import {
  createContext,
  type PropsWithChildren,
  type RefObject,
  useContext,
  useEffect,
  useRef,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { createSharedState } from '../hooks/createSharedState';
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
  view?: RefObject<View | null>;
}

const LayerContext = createContext<Layer>({ level: LayerLevel.pages });

/** The levels of all open dialogs and sheets. */
const modalLevels = createSharedState<readonly number[]>([]);

interface ScreenLayerProps extends PropsWithChildren {
  level: number;
}

/**
 * A part of the screen that dialogs and sheets of a higher level cover. While one of them is open,
 * screen readers and the keyboard can't reach this layer. Toasts are outside of all layers, so that
 * screen readers can always read them.
 */
export const ScreenLayer = ({ level, children }: ScreenLayerProps) => {
  const view = useRef<View>(null);
  const isCovered = modalLevels.useValue().some((modalLevel) => modalLevel > level);
  // Makes a covered layer unreachable in browsers, the only ones that know `inert`. On phones
  // `aria-hidden` is enough.
  const forBrowsers = { inert: isCovered };
  return (
    <LayerContext value={{ level, view }}>
      <View
        ref={view}
        aria-hidden={isCovered}
        {...forBrowsers}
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
  const { level, view } = useContext(LayerContext);
  useEffect(() => {
    modalLevels.update((levels) => [...levels, level]);
    const returnFocus = view?.current && moveFocusInto(view.current);
    return () => {
      modalLevels.update((levels) => {
        const closedIndex = levels.indexOf(level);
        return levels.filter((_, index) => index !== closedIndex);
      });
      returnFocus?.();
    };
  }, [level, view]);
  return null;
};

const styles = StyleSheet.create({
  pages: { flex: 1 },
  // Touches beside the layer's own content reach the layers below.
  above: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
});
