import { NATIVE_DRIVER } from '@kestrelvane/quilmo_trade_ui';
import { useCallback, useMemo, useRef, useState } from 'react';
import { Animated, Easing, PanResponder } from 'react-native';

const MOVE_MS = 250;
/** A finger that presses a button of the header moves less. */
const DRAG_START = 6;
/** The drawer closes when it is flicked down, or dragged down by this share of its height. */
const CLOSING_FRACTION = 0.3;
const FLICK_SPEED = 0.5;

interface DrawerMotion {
  startsOpen: boolean;
  /** How far the drawer travels between its two rests. */
  distance: number;
  /** The user has pulled the drawer down, and it has gone. */
  onPulledDown: () => void;
}

/** Slides the drawer in and out, and lets the user pull it down by its header. */
export function useDrawerMotion({ startsOpen, distance: way, onPulledDown }: DrawerMotion) {
  /** A share of the way, 1 when open: it stays right when the height changes. */
  const [openFraction] = useState(() => new Animated.Value(startsOpen ? 1 : 0));
  /** Once the drawer has been sent down, a finger that still holds its header lifts it no more. */
  const isUp = useRef(startsOpen);

  const slideTo = useCallback(
    (toValue: 0 | 1, onEnd?: () => void) => {
      isUp.current = toValue === 1;
      Animated.timing(openFraction, {
        toValue,
        duration: MOVE_MS,
        easing: Easing.out(Easing.cubic),
        useNativeDriver: NATIVE_DRIVER,
      }).start(({ finished }) => finished && onEnd?.());
    },
    [openFraction],
  );

  const { panHandlers } = useMemo(() => {
    const isPull = (dx: number, dy: number) =>
      Math.abs(dy) > DRAG_START && Math.abs(dy) > Math.abs(dx);
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dx, dy }) => isUp.current && isPull(dx, dy),
      onPanResponderMove: (_, { dy }) => {
        if (isUp.current) openFraction.setValue(1 - Math.max(dy, 0) / way);
      },
      onPanResponderTerminationRequest: () => false,
      onPanResponderTerminate: () => {
        if (isUp.current) slideTo(1);
      },
      onPanResponderRelease: (_, { dy, vy }) => {
        if (!isUp.current) return;
        if (dy > way * CLOSING_FRACTION || (dy > 0 && vy > FLICK_SPEED)) slideTo(0, onPulledDown);
        else slideTo(1);
      },
    });
  }, [openFraction, slideTo, way, onPulledDown]);

  return { risen: openFraction, slideTo, panHandlers };
}
