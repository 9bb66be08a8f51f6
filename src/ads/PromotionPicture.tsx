/*
 * Shows a promotion's picture in the middle of a dark layer that fills the space of its parent.
 * The component keeps no state and only reports what the user did: a press on the picture calls
 * onOpen, the cross calls onClose, and a press beside the picture or going back calls onDismiss.
 * The caller takes the picture away by no longer rendering it.
 */
import { UiUtils } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { useCallback } from 'react';
import { Image, Pressable, StyleSheet, TouchableHighlight, View } from 'react-native';
import closeIcon from '../images/icon/ic_close_active.png';
import { useBackPress } from '../navigation/useBackPress';

interface PromotionPictureProps {
  picture: string;
  onOpen: () => void;
  onClose: () => void;
  /** Called when the user taps beside the picture or goes back. */
  onDismiss: () => void;
}

export const PromotionPicture = ({
  picture,
  onOpen,
  onClose,
  onDismiss,
}: PromotionPictureProps) => {
  const str = useStr();
  useBackPress(
    useCallback(() => {
      onDismiss();
      return true;
    }, [onDismiss]),
  );

  // The order of the children matters: the dark area comes first, so the picture and the cross lie
  // above it and receive their own presses.
  return (
    <View style={styles.layer} accessibilityViewIsModal>
      <Pressable
        tabIndex={-1}
        style={styles.outside}
        testID="outside"
        accessible={false}
        onPress={onDismiss}
      />
      <TouchableHighlight style={styles.picture} accessibilityRole="link" onPress={onOpen}>
        <Image source={{ uri: picture }} style={styles.picture} resizeMode="contain" />
      </TouchableHighlight>
      <Pressable
        style={styles.close}
        role="button"
        aria-label={str('alert_close')}
        hitSlop={8}
        onPress={onClose}
      >
        <Image source={closeIcon} style={styles.closeIcon} />
      </Pressable>
    </View>
  );
};

const styles = StyleSheet.create({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  outside: { ...StyleSheet.absoluteFill, backgroundColor: '#000000CC' },
  picture: {
    width: UiUtils.screenWidth * 0.9,
    height: UiUtils.screenHeight * 0.6,
    borderRadius: 24,
    backgroundColor: '#FFFFFF',
  },
  close: { marginTop: 36 },
  closeIcon: { width: 39, height: 39 },
});
