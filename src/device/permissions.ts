import { type DevicePermission, NativeModules, type PermissionStatus } from 'react-native';
import { concatMap, defer, type Observable, of } from 'rxjs';
import { Constants } from './Constants';

const { Permissions } = NativeModules;

/** Returns the status of a permission. Asks the user for it only if they haven't decided yet. */
export const requestPermission = (permission: DevicePermission): Observable<PermissionStatus> =>
  defer(() => Permissions.check(permission)).pipe(
    concatMap((status) => (status === 'denied' ? Permissions.request(permission) : of(status))),
  );

export const checkPhotoLibrary = () => requestPermission('photo_library');
export const checkWriteExternalStorage = () => requestPermission('write_external_storage');
/** The app's own scanner needs no call of this function: its view asks for the permission. */
export const requestCameraPermission = () => requestPermission('camera');
export const requestNotificationPermission = () => requestPermission('notifications');

// iOS asks before an app uses the photo library, Android before it writes to external storage.

export const requestPhotoLibraryPermission = (): Observable<PermissionStatus> =>
  Constants.isIos ? checkPhotoLibrary() : of('granted');

export const requestWriteExternalStoragePermission = (): Observable<PermissionStatus> =>
  Constants.isAndroid ? checkWriteExternalStorage() : of('granted');
