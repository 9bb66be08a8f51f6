/*
 * Shows one picture slot of a form: a dashed button with a plus while empty, and the picture once
 * there is one. Pressing the button opens the native image picker, and the result goes to the
 * parent, which owns the photo and passes it back as a prop.
 */
import { useColours, useStr } from '@kestrelvane/ui_base';
import { Image, NativeModules, type PickedImage, Pressable, StyleSheet } from 'react-native';
import { toast } from '../../kit/feedback/toast';
import { Constants } from '../../kit/text/Constants';
import plus from '../../resource/images/icon/plus.png';

interface PhotoSlotProps {
  photo?: PickedImage;
  onPick: (photo: PickedImage) => void;
}

export const PhotoSlot = ({ photo, onPick }: PhotoSlotProps) => {
  const $st = useStr();
  const { edge, textSoft } = useColours();
  // This return has to stay below the hooks, since React needs the same hooks on every render. A
  // filled slot is a plain image without a press handler, so its picture can't be swapped here.
  if (photo) return <Image source={{ uri: photo.uri }} style={styles.slot} />;

  const pick = async () => {
    try {
      const picked = await NativeModules.ImagePicker.showImagePicker({
        title: $st('profile_select_avatar'),
        cancelButtonTitle: $st('button_cancel'),
        takePhotoButtonTitle: $st('change_avatar_take_photo'),
        chooseFromLibraryButtonTitle: $st('change_avatar_select'),
        mediaType: 'photo',
        noData: true,
        storageOptions: { skipBackup: true, path: 'images' },
        permissionDenied: {
          title: $st('ImagePickerOptions_permissionDenied_title'),
          text: $st('ImagePickerOptions_permissionDenied_text'),
          reTryTitle: $st('ImagePickerOptions_permissionDenied_reTryTitle'),
          okTitle: $st('ImagePickerOptions_permissionDenied_okTitle'),
        },
      });
      // Without a picked image the slot just stays empty, and no message appears.
      if (picked) onPick(picked);
    } catch (error) {
      toast(error instanceof Error ? error.message : String(error));
    }
  };
  return (
    <Pressable
      role="button"
      aria-label={$st('profile_select_avatar')}
      onPress={pick}
      style={[styles.slot, styles.empty, { borderColor: edge }]}
    >
      <Image source={plus} style={[styles.plus, { tintColor: textSoft }]} />
    </Pressable>
  );
};

/**
 * Three slots share a row. On a screen 380 wide each side is (380 - 50) / 3 = 110. The form's side
 * padding takes 20 of the 50, and the remaining 30 become two gaps of 15. It is computed once,
 * when the module loads.
 */
const SIDE = (Constants.screenWidth - 50) / 3;

const styles = StyleSheet.create({
  slot: { width: SIDE, height: SIDE, borderRadius: 5 },
  empty: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
  },
  plus: { width: 15, height: 15 },
});
