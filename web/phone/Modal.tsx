import { useEffect } from 'react';
import type { ModalProps } from 'react-native';
import { View, Modal as WebModal } from 'react-native-web';
import { BackHandler } from './BackHandler';

/** The phone's back key closes an open modal; the toolkit's own one knows the Escape key only. */
export function Modal(props: ModalProps) {
  const { visible = true } = props;

  useEffect(() => {
    if (!visible) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));
      return true;
    });
    return () => subscription.remove();
  }, [visible]);

  return (
    <WebModal {...props}>
      {/* The toolkit moves the focus into the modal: without this to a control, drawn with a ring. */}
      <View tabIndex={-1} style={{ flex: 1, outlineStyle: 'solid', outlineWidth: 0 }}>
        {props.children}
      </View>
    </WebModal>
  );
}
