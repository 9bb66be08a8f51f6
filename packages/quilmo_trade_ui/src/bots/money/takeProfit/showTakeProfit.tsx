import { BackHandler } from 'react-native';
import { showOverlay } from '../../../kit/dialogs/OverlayRoot';
import { shieldTaps } from '../../../kit/presses/ClosingShield';
import { TakeProfitView } from './TakeProfitView';

let hideCurrent = () => {};

/** Celebrates a profit above all screens and sheets. Replaces a celebration that is still open. */
export const showTakeProfit = (profit: number, quote: string, onHidden = () => {}): void => {
  hideCurrent();
  // Ignores the second tap of a double tap on the button that leads here, because it would close
  // the celebration at once.
  shieldTaps();
  const hide = () => {
    hideCurrent = () => {};
    backPress.remove();
    celebration.destroy();
    shieldTaps();
    onHidden();
  };
  const backPress = BackHandler.addEventListener('hardwareBackPress', () => {
    hide();
    return true;
  });
  const celebration = showOverlay(<TakeProfitView profit={profit} quote={quote} hide={hide} />);
  hideCurrent = hide;
};
