import { pxToDp, UiUtils } from '@kestrelvane/quilmo_trade_ui';
import { Dimensions } from 'react-native';

/** The screen height for which the app's older layouts were designed. */
const uiHeight = 667;

/**
 * The size of the screen, and functions that scale the sizes of a layout to it. No screen of this app
 * uses this record: they use `UiUtils`.
 */
const screenScale = {
  ...UiUtils,
  uiHeight,
  pxToDp,
  autoHeight: (y: number) => (Dimensions.get('window').height * y) / uiHeight,
  removeByValue<T>(list: T[], value: T): void {
    for (let index = list.length - 1; index >= 0; index -= 1) {
      if (list[index] === value) list.splice(index, 1);
    }
  },
  isInArray: <T>(list: readonly T[], value: T): boolean => list.some((each) => each === value),
};

export default screenScale;
