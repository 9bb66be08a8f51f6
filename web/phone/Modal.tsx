import { useEffect, useEffectEvent } from 'react';
import type { ModalProps } from 'react-native';
import { UIManager, View, Modal as WebModal } from 'react-native-web';
import { BackHandler } from './BackHandler';

// When a modal closes, react-native-web focuses the button that opened it. It would also give the
// button a negative tab index, and the Tab key would skip the button from then on.
UIManager.focus = (element) => element.focus();

/** Makes the back key close an open modal: react-native-web only handles the Escape key. */
export function Modal(props: ModalProps) {
  const { visible = true, onRequestClose } = props;
  // Call the handler without an event, as react-native-web does.
  const requestClose = useEffectEvent(() => (onRequestClose as (() => void) | undefined)?.());

  useEffect(() => {
    if (!visible) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      // Call the handler directly, not by a simulated Escape key: react-native-web ignores that key
      // while the modal fades in.
      requestClose();
      return true;
    });
    return () => subscription.remove();
  }, [visible]);

  return (
    <WebModal {...props}>
      {/* This view takes the focus, or react-native-web would focus a control and show its ring. */}
      <View tabIndex={-1} style={{ flex: 1, outlineStyle: 'solid', outlineWidth: 0 }}>
        {props.children}
      </View>
    </WebModal>
  );
}
