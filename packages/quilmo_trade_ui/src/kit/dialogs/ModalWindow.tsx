import { Modal, type ModalProps } from 'react-native';
import { LayerLevel, ModalFocus, ScreenLayer } from '../widgets/ScreenLayer';
import { TapShield } from '../widgets/TapShield';
import { useRemovedWithDialogs } from './dialogStream';

interface ModalWindowProps extends ModalProps {
  visible: boolean;
  onRequestClose: () => void;
}

/** A native modal. It lies above everything else, and is closed when a notification opens a page. */
export const ModalWindow = ({ children, ...props }: ModalWindowProps) => {
  const { visible, onRequestClose } = props;
  useRemovedWithDialogs(visible, onRequestClose);
  return (
    <Modal transparent {...props}>
      <ScreenLayer level={LayerLevel.nativeModal}>
        {children}
        <ModalFocus />
      </ScreenLayer>
      <TapShield />
    </Modal>
  );
};
