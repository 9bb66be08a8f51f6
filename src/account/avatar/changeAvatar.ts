import type { PictureFile } from '@kestrelvane/quilmo_trade_ui';
import { checkedBy, postAsUser, postV2AsUser } from '@kestrelvane/trade_lib';
import { concatMap, defer, map, type Observable, takeWhile, tap } from 'rxjs';
import { getHostConfig } from '../../device/HostConfigManager';
import { TYPE_ACCOUNT_UPDATE_AVATAR } from '../../store/actionTypes';
import { dispatch } from '../../store/dispatch';
import { AccountManager } from '../AccountManager';
import { watchUser } from '../watchUser';
import { isUploadTarget, uploadImage } from './uploadImage';

export const changeAvatar = (file: PictureFile): Observable<unknown> =>
  defer(() => {
    const isSameUser = watchUser();
    const { accountServiceHost, avatarHost } = getHostConfig();
    const params = { content_type: file.type };
    return postAsUser<unknown>(`${accountServiceHost}/user/head_url`, params, {
      mayBeSentTwice: true,
    }).pipe(
      checkedBy(isUploadTarget),
      concatMap((target) => uploadImage(target, file)),
      // Stops if another user has signed in during the upload: they must not get this avatar.
      takeWhile(isSameUser),
      concatMap((filename) =>
        postV2AsUser(
          `${accountServiceHost}/user/update_head`,
          { filename },
          { mayBeSentTwice: true },
        ).pipe(map(() => `${avatarHost}/${filename}`)),
      ),
      takeWhile(isSameUser),
      tap({
        next: (avatar) => dispatch(TYPE_ACCOUNT_UPDATE_AVATAR, { avatar }),
        // If only the last answer was lost, the avatar has changed: fetch the current one.
        error: () => AccountManager.shared.refreshInfo(),
      }),
    );
  });
