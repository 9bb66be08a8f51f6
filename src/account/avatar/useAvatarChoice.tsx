/*
 * Leads the user from a tap to a new avatar: permissions, photo album, shrinking, upload.
 * Everything before the upload is one stream, kept in a ref, so that leaving the page ends it and
 * a second tap can be recognised. A refused permission or a failed step ends this stream without a
 * value, so an upload starts only with a shrunk picture. The upload is a separate subscription
 * outside the ref.
 */
import { type PictureFile, toast } from '@kestrelvane/quilmo_trade_ui';
import { isRecord } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { useEffect, useRef } from 'react';
import { catchError, concatMap, defer, EMPTY, filter, type Subscription } from 'rxjs';
import {
  requestPhotoLibraryPermission,
  requestWriteExternalStoragePermission,
} from '../../device/permissions';
import { pickPhoto } from '../../device/photos';
import type { AppMessageId } from '../../messages/en';
import { useAppSheet } from '../../navigation/AppSheet';
import { PermissionSheetView } from '../../widgets/PermissionSheetView';
import { useProgressLoading } from '../../widgets/useProgressLoading';
import { changeAvatar } from './changeAvatar';
import { handleImage } from './handleImage';

const AVATAR_SIDE = 360;
/**
 * The file must be smaller than this, but `handleImage` accepts its eleventh result at any size.
 */
const MAX_BYTES = 50_000;

/** `choose` asks for permissions, lets the user pick a photo and uploads it as the new avatar. */
export function useAvatarChoice() {
  const str = useStr();
  const { brand } = useColours();
  const sheet = useAppSheet();
  const { show, dismiss, render } = useProgressLoading();
  const subscription = useRef<Subscription>(undefined);

  // Reads the ref only when the page goes away, so it ends the latest choice, not the one from the
  // first render.
  useEffect(() => () => subscription.current?.unsubscribe(), []);

  const showPermissionHint = (content: AppMessageId) =>
    sheet.present(<PermissionSheetView content={str(content)} />);

  // Each filter shows its hint and drops the value on a refusal. The stream then completes, so the
  // storage permission is requested only after access to the photos was granted, and the album
  // opens only after both. For photos, "limited" access is enough.
  const askForPermissions = () =>
    requestPhotoLibraryPermission().pipe(
      filter((status) => {
        const isGranted = status === 'granted' || status === 'limited';
        if (!isGranted) showPermissionHint('permission_blocked_tip_content_photo_library');
        return isGranted;
      }),
      concatMap(requestWriteExternalStoragePermission),
      filter((status) => {
        const isGranted = status === 'granted';
        if (!isGranted) showPermissionHint('permission_blocked_tip_content_storage');
        return isGranted;
      }),
    );

  const selectPhoto = () =>
    defer(() =>
      pickPhoto({
        width: AVATAR_SIDE,
        height: AVATAR_SIDE,
        quality: 0.8,
        title: '',
        chooseText: str('button_ok'),
        cancelText: str('button_cancel'),
        accentColor: brand,
      }),
    );

  // Handles its own errors, because it runs after the `catchError` in `choose`, and the
  // subscription there has no error handler. Returning `EMPTY` ends the choice without an upload.
  const shrink = (uri: string) =>
    handleImage({
      uri,
      maxOutWidth: AVATAR_SIDE,
      maxOutHeight: AVATAR_SIDE,
      maxOutSize: MAX_BYTES,
      compressFormat: 'JPEG',
      quality: 90,
    }).pipe(
      catchError(() => {
        toast(str('network_error'));
        return EMPTY;
      }),
    );

  const upload = (file: PictureFile) => {
    const showResult = (outcome: AppMessageId) => {
      dismiss();
      toast(str(outcome));
    };
    show();
    // The upload continues after the user has left the page: the app must show the avatar that the
    // service has accepted.
    changeAvatar(file).subscribe({
      next: () => showResult('account_avatar_change_success'),
      error: () => showResult('change_avatar_failed'),
    });
  };

  // A subscription closes itself when its stream completes or fails. The next tap therefore works
  // after a refusal or a closed album, although the ref is never cleared.
  const choose = () => {
    // Ignores a second quick tap, which would open another photo album above the first.
    if (subscription.current && !subscription.current.closed) return;
    subscription.current = askForPermissions()
      .pipe(
        concatMap(selectPhoto),
        // The stream also fails when the user closes the album: show no error message then.
        catchError((failure: unknown) => {
          // Only a failure with this code gets a message, since the user did pick a photo then.
          const isUnreadable = isRecord(failure) && failure.code === 'unreadable';
          if (isUnreadable) toast(str('change_avatar_unreadable'));
          return EMPTY;
        }),
        concatMap(({ path }) => shrink(path)),
      )
      .subscribe(({ uri, path }) => upload({ uri, path, type: 'image/jpeg' }));
  };

  return { choose, render };
}
