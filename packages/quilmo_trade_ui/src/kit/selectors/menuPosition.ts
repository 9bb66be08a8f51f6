import { Dimensions } from 'react-native';

export interface MenuPosition {
  top: number;
  left?: number;
  right?: number;
  maxHeight: number;
}

const SCREEN_MARGIN = 16;
const MIN_HEIGHT = 180;

/**
 * Positions a menu below its anchor, on the side with more room. Near the lower edge of the screen
 * the menu moves up.
 */
export const menuPosition = (anchor: { x: number; y: number; width: number }): MenuPosition => {
  const screen = Dimensions.get('window');
  const top = Math.min(anchor.y, screen.height - SCREEN_MARGIN - MIN_HEIGHT);
  const isOnLeftHalf = anchor.x + anchor.width / 2 <= screen.width / 2;
  return {
    top,
    maxHeight: screen.height - SCREEN_MARGIN - top,
    ...(isOnLeftHalf ? { left: anchor.x } : { right: screen.width - anchor.x - anchor.width }),
  };
};
