import {
  createContext,
  type PropsWithChildren,
  useCallback,
  useContext,
  useLayoutEffect,
  useMemo,
  useState,
} from 'react';
import { Pressable, type PressableProps, type StyleProp, View, type ViewStyle } from 'react-native';
import { hiddenIf } from './hiddenIf';

interface Cover {
  isCovered: boolean;
  /** Called when an overlay appears. The returned function is called when it disappears. */
  addOverlay: () => () => void;
}

const CoverContext = createContext<Cover>({ isCovered: false, addOverlay: () => () => {} });

/**
 * Surrounds content and the overlays above it. Touches can't reach the covered buttons, and neither
 * must screen readers and the keyboard: use `useHiddenIfCovered` and `CoverablePressable` for them.
 */
export const Coverable = ({ children }: PropsWithChildren) => {
  const isOuterCovered = useContext(CoverContext).isCovered;
  const [overlayCount, setOverlayCount] = useState(0);
  const addOverlay = useCallback(() => {
    setOverlayCount((count) => count + 1);
    return () => setOverlayCount((count) => count - 1);
  }, []);
  const isCovered = isOuterCovered || overlayCount > 0;
  const cover = useMemo(() => ({ isCovered, addOverlay }), [isCovered, addOverlay]);
  return <CoverContext value={cover}>{children}</CoverContext>;
};

/** Covers the buttons of the surrounding `Coverable` while the calling component is mounted. */
export const useCover = (): void => {
  const { addOverlay } = useContext(CoverContext);
  useLayoutEffect(addOverlay, [addOverlay]);
};

/**
 * Returns the properties that hide a button, or a row of them, from screen readers and the keyboard
 * while an overlay covers it.
 */
export const useHiddenIfCovered = () => hiddenIf(useContext(CoverContext).isCovered);

interface CoverablePressableProps extends PropsWithChildren, Pick<PressableProps, 'hitSlop'> {
  /** Without this function, the content can't be pressed. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Information that can be pressed. It stays readable while an overlay covers it. */
export const CoverablePressable = ({ onPress, hitSlop, ...view }: CoverablePressableProps) => {
  const { isCovered } = useContext(CoverContext);
  return onPress && !isCovered ? (
    <Pressable role="button" onPress={onPress} hitSlop={hitSlop} {...view} />
  ) : (
    <View {...view} />
  );
};
