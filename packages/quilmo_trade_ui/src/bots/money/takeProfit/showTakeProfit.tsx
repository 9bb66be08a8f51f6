import { BackHandler } from 'react-native';
import { type OverlayHandle, showOverlay } from '../../../kit/dialogs/OverlayRoot';
import { shieldTaps } from '../../../kit/widgets/ClosingShield';
import { TakeProfitView } from './TakeProfitView';

let shown: OverlayHandle | undefined;

/** Celebrates a profit above every screen and sheet; a further one takes the place of the first. */
export const showTakeProfit = (profit: number, quote: string, onHidden = () => {}): void => {
  shown?.destroy();
  // A second tap on what led here would end it before it has begun.
  shieldTaps();
  const hide = () => {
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
  shown = {
    ...celebration,
    destroy: () => {
      backPress.remove();
      celebration.destroy();
    },
  };
};
