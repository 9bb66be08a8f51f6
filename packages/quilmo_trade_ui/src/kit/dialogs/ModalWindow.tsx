import { Modal, type ModalProps } from 'react-native';
import { GestureRoot } from '../presses/GestureRoot';
import { TapShield } from '../presses/TapShield';
import { LayerLevel, ModalFocus, ScreenLayer } from '../widgets/ScreenLayer';
import { useCloseWithDialogs } from './dialogStream';

interface ModalWindowProps extends ModalProps {
  visible: boolean;
  onRequestClose: () => void;
}

/**
 * A native modal, which lies above everything else. It closes when a notification opens a page,
 * since it would cover the page.
 */
export const ModalWindow = ({ children, ...props }: ModalWindowProps) => {
  const { visible, onRequestClose } = props;
  useCloseWithDialogs(visible, onRequestClose);
  return (
    <Modal transparent {...props}>
      <GestureRoot>
        <ScreenLayer level={LayerLevel.nativeModal}>
          {children}
          <ModalFocus />
        </ScreenLayer>
        <TapShield />
      </GestureRoot>
    </Modal>
  );
};
