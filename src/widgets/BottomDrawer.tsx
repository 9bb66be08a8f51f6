import {
  GradientFill,
  moveFocusInto,
  type SnapPoint,
  shieldTaps,
} from '@kestrelvane/quilmo_trade_ui';
import { type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import {
  type ReactNode,
  type Ref,
  useCallback,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Animated, Keyboard, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import { ArrowView } from './ArrowView';
import { useCloseTutorial } from './drawer/useCloseTutorial';
import { useDrawerMotion } from './drawer/useDrawerMotion';

/** The distance from the bottom edge of the page to the top of a hidden drawer. */
const BELOW_EDGE = 10;
const CORNER_RADIUS = 24;
const SHADOW_HEIGHT = 49;

export interface BottomDrawerHandle {
  show(): void;
  close(): void;
  changeSnapPoints(height: SnapPoint): void;
}

interface BottomDrawerProps {
  ref?: Ref<BottomDrawerHandle>;
  /**
   * The height of the drawer when it first opens: points, or a part of the screen's height such as
   * "75%".
   */
  snapPoints: SnapPoint;
  /** With 0 the drawer starts open, with 1 hidden. */
  initialSnap: 0 | 1;
  drawerContent: ReactNode;
  /** Renders the header below the drawer's grip. Ignored with `useNewHeader`. */
  drawerHeader?: () => ReactNode;
  /** Called with true when the drawer starts to open, and with false when it closes. */
  onVisible?: (isOpen: boolean) => void;
  useNewHeader?: boolean;
}

const toPoints = (height: SnapPoint): number =>
  typeof height === 'number' ? height : (Constants.screenHeight * Number.parseFloat(height)) / 100;

/**
 * A drawer that slides up over its page. It stays mounted while hidden, so that its inputs keep
 * their values. Only the header can be dragged, so that the content can scroll.
 */
const Drawer = ({
  ref,
  snapPoints,
  initialSnap,
  drawerContent,
  drawerHeader,
  onVisible,
  useNewHeader = false,
}: BottomDrawerProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const [height, setHeight] = useState(() => toPoints(snapPoints));
  const [isOpen, setOpen] = useState(initialSnap === 0);
  const isTutorialShown = useCloseTutorial(isOpen) && !useNewHeader;

  const notifyVisible = useCallback(
    (open: boolean) => {
      onVisible?.(open);
      setOpen(open);
      if (!open) Keyboard.dismiss();
    },
    [onVisible],
  );
  const onPulledDown = useCallback(() => notifyVisible(false), [notifyVisible]);
  const distance = height + BELOW_EDGE;
  const { openFraction, slideTo, panHandlers } = useDrawerMotion({
    startsOpen: initialSnap === 0,
    distance,
    onPulledDown,
  });

  useImperativeHandle(
    ref,
    () => ({
      show: () => {
        notifyVisible(true);
        slideTo(1);
        shieldTaps();
      },
      close: () => {
        notifyVisible(false);
        slideTo(0);
        shieldTaps();
      },
      changeSnapPoints: (next) => setHeight(toPoints(next)),
    }),
    [notifyVisible, slideTo],
  );

  const drawer = useRef<View>(null);
  // Browsers don't hide the focus from screen readers, nor what is around it. So the focus must leave
  // the page, or the closed drawer, at the moment when that is hidden: a normal effect runs too late.
  useLayoutEffect(
    () => (isOpen && drawer.current ? moveFocusInto(drawer.current) : undefined),
    [isOpen],
  );

  const translateY = openFraction.interpolate({ inputRange: [0, 1], outputRange: [distance, 0] });
  return (
    <View style={styles.page}>
      <Animated.View
        ref={drawer}
        aria-hidden={!isOpen}
        style={[styles.drawer, { height, transform: [{ translateY }] }]}
      >
        {Constants.isAndroid && isOpen && (
          <View style={styles.shadow}>
            <GradientFill colors={['#00000000', '#00000018']} isVertical />
          </View>
        )}
        <View {...panHandlers} style={styles.header}>
          <View style={styles.gripArea}>
            <View style={styles.grip} />
          </View>
          {!useNewHeader && drawerHeader?.()}
        </View>
        <View style={styles.body}>{drawerContent}</View>
        {isTutorialShown && (
          <View style={styles.tutorial}>
            <ArrowView text={str('drawer_close_tutorial_text')} />
          </View>
        )}
      </Animated.View>
    </View>
  );
};

/** A `Drawer` that resets itself and its content when `keyStr` changes. */
export const BottomDrawer = ({ keyStr, ...props }: BottomDrawerProps & { keyStr: string }) => (
  <Drawer key={keyStr} {...props} />
);

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    // `elevation` puts the drawer above the page's floating button: Android draws views with a
    // higher elevation on top.
    page: {
      ...StyleSheet.absoluteFill,
      overflow: 'hidden',
      pointerEvents: 'box-none',
      elevation: 20,
    },
    // The drawer's background hides the thin gap that rounding may leave between header and body.
    drawer: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: 0,
      // `maxHeight` limits the drawer's `height`, for which an open keyboard may not leave enough
      // room.
      maxHeight: '100%',
      borderTopLeftRadius: CORNER_RADIUS,
      borderTopRightRadius: CORNER_RADIUS,
      backgroundColor: theme.c_FFFFFF_17191C,
    },
    // The shadow extends behind the drawer's rounded corners.
    shadow: {
      position: 'absolute',
      top: -SHADOW_HEIGHT,
      width: '100%',
      height: SHADOW_HEIGHT + CORNER_RADIUS,
      pointerEvents: 'none',
    },
    // A mouse that pulls the drawer down would mark text, which ends the pull.
    header: {
      userSelect: 'none',
      borderTopLeftRadius: CORNER_RADIUS,
      borderTopRightRadius: CORNER_RADIUS,
      backgroundColor: theme.c_FFFFFF_17191C,
    },
    gripArea: { height: Constants.DrawerHeaderHeight, alignItems: 'center', paddingTop: 10 },
    grip: { width: 32, height: 5, borderRadius: 5, backgroundColor: theme.c_DBDEE6_393C43 },
    body: { flex: 1, backgroundColor: theme.c_FFFFFF_17191C },
    // The hint that explains how to close the drawer lets taps through to the header. Even a long
    // text doesn't cover the buttons beside the title.
    tutorial: {
      position: 'absolute',
      top: 20,
      left: 44,
      right: 44,
      alignItems: 'center',
      pointerEvents: 'none',
    },
  });
