import { concatMap, type Observable } from 'rxjs';
import { shareImage, showToast } from '../device/nativeHelpers';
import { requestWriteExternalStoragePermission } from '../device/permissions';
import { savePhoto } from '../device/photos';
import { ShareTarget } from '../device/shareKinds';
import i18n from '../messages/I18nWrapper';

/**
 * Saves a picture or shares it with another app. Emits one value when done. On Android this needs
 * the storage permission, because other apps read the picture from a file.
 */
export const shareToTarget = (uri: string, text: string, target: ShareTarget): Observable<void> =>
  requestWriteExternalStoragePermission().pipe(
    concatMap(async (status) => {
      if (status !== 'granted') {
        showToast(i18n.strings('permission_tips_share_storage'));
        throw 'no permission';
      }
      if (target === ShareTarget.SavePicture) {
        await savePhoto(uri);
        showToast(i18n.strings('share_save_image_successfully'));
      } else {
        await shareImage(uri, text, target);
      }
    }),
  );
