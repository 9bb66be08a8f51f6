import { BackHandler } from 'react-native';
import { showOverlay } from '../../../kit/dialogs/OverlayRoot';
import { shieldTaps } from '../../../kit/widgets/ClosingShield';
import { TakeProfitView } from './TakeProfitView';

let closeShown = () => {};

/** Celebrates a profit above every screen and sheet; a further one takes the place of the first. */
export const showTakeProfit = (profit: number, quote: string, onHidden = () => {}): void => {
  closeShown();
  // A second tap on what led here would end it before it has begun.
  shieldTaps();
  const close = () => {
    backPress.remove();
    celebration.destroy();
  };
  const hide = () => {
    close();
    shieldTaps();
    onHidden();
  };
  const backPress = BackHandler.addEventListener('hardwareBackPress', () => {
    hide();
    return true;
  });
  const celebration = showOverlay(<TakeProfitView profit={profit} quote={quote} hide={hide} />);
  closeShown = close;
};
