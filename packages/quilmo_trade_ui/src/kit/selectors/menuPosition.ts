import { Dimensions } from 'react-native';

/** Where a menu hangs on the screen. */
export interface MenuPosition {
  top: number;
  left?: number;
  right?: number;
  maxHeight: number;
}

const EDGE = 16;
const MIN_HEIGHT = 180;

/** Below the anchor, on the side that has more room; near the lower edge it moves up. */
export const menuPosition = (anchor: { x: number; y: number; width: number }): MenuPosition => {
  const screen = Dimensions.get('window');
  const top = Math.min(anchor.y, screen.height - EDGE - MIN_HEIGHT);
  const isOnTheLeft = anchor.x + anchor.width / 2 <= screen.width / 2;
  return {
    top,
    maxHeight: screen.height - EDGE - top,
    ...(isOnTheLeft ? { left: anchor.x } : { right: screen.width - anchor.x - anchor.width }),
  };
};
