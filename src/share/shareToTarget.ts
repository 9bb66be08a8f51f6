import { concatMap, defer, from, type Observable, tap } from 'rxjs';
import { Constants } from '../device/Constants';
import { shareImage, showToast } from '../device/nativeHelpers';
import { checkWriteExternalStorage } from '../device/permissions';
import { savePhoto } from '../device/photos';
import { ShareTarget } from '../device/shareKinds';
import i18n from '../messages/I18nWrapper';

const shareToTargetIos = (uri: string, text: string, target: ShareTarget): Observable<unknown> =>
  target === ShareTarget.SavePicture
    ? defer(() => savePhoto(uri)).pipe(
        tap(() => showToast(i18n.strings('share_save_image_successfully'))),
      )
    : defer(() => from(shareImage(uri, text, target)));

/**
 * Asks for the storage permission before sharing, because on Android other apps read the picture
 * from a file.
 */
const shareToTargetAndroid: typeof shareToTargetIos = (...picture) =>
  checkWriteExternalStorage().pipe(
    concatMap((status) => {
      if (status === 'granted') return shareToTargetIos(...picture);
      showToast(i18n.strings('permission_tips_share_storage'));
      throw 'no permission';
    }),
  );

/** Saves a picture or shares it with another app. Emits one value when done. */
export const shareToTarget: typeof shareToTargetIos = (...picture) =>
  Constants.isAndroid ? shareToTargetAndroid(...picture) : shareToTargetIos(...picture);
