import { NATIVE_DRIVER } from '@kestrelvane/quilmo_trade_ui';
import { useCallback, useMemo, useRef, useState } from 'react';
import { Animated, Easing, PanResponder } from 'react-native';

const MOVE_MS = 250;
/**
 * The points that a touch must move to drag the drawer. A shorter movement is a tap on a button in
 * the header.
 */
const MIN_DRAG_DISTANCE = 6;
/** The drawer closes when it is dragged down by more than this fraction of its height. */
const CLOSING_FRACTION = 0.3;
/** A shorter drag also closes the drawer when it is faster than this. */
const FLICK_SPEED = 0.5;

interface DrawerMotion {
  startsOpen: boolean;
  /** How far the drawer moves between its open and closed positions. */
  distance: number;
  /** Called when the user has dragged the drawer down and it is fully closed. */
  onPulledDown: () => void;
}

/** Animates the drawer, and lets the user drag it down by its header. */
export function useDrawerMotion({ startsOpen, distance, onPulledDown }: DrawerMotion) {
  /**
   * How far the drawer is open, from 0 (closed) to 1 (open). A fraction stays correct when the
   * drawer's height changes.
   */
  const [openFraction] = useState(() => new Animated.Value(startsOpen ? 1 : 0));
  /** Whether the drawer can be dragged: false as soon as it starts to close. */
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
    const isVerticalDrag = (dx: number, dy: number) =>
      Math.abs(dy) > MIN_DRAG_DISTANCE && Math.abs(dy) > Math.abs(dx);
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dx, dy }) => isUp.current && isVerticalDrag(dx, dy),
      onPanResponderMove: (_, { dy }) => {
        if (isUp.current) openFraction.setValue(1 - Math.max(dy, 0) / distance);
      },
      onPanResponderTerminationRequest: () => false,
      onPanResponderTerminate: () => {
        if (isUp.current) slideTo(1);
      },
      onPanResponderRelease: (_, { dy, vy }) => {
        if (!isUp.current) return;
        const isDraggedFar = dy > distance * CLOSING_FRACTION;
        const isFlickedDown = dy > 0 && vy > FLICK_SPEED;
        if (isDraggedFar || isFlickedDown) slideTo(0, onPulledDown);
        else slideTo(1);
      },
    });
  }, [openFraction, slideTo, distance, onPulledDown]);

  return { openFraction, slideTo, panHandlers };
}
