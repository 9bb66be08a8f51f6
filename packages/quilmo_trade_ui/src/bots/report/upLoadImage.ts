import { getTradeDependencyInstance, postAsUser } from '@kestrelvane/trade_lib';
import type { PickedImage } from 'react-native';
import {
  catchError,
  concatMap,
  defer,
  forkJoin,
  map,
  type Observable,
  tap,
  throwError,
} from 'rxjs';
import { pictureForm } from '../../kit/host/pictureForm';
import { Api } from './Api';

/** The maximum size of a picture, in bytes. */
export const MAX_SIZE_LIMIT = 2 * 1024 * 1024;

export const UploadFailedCode = { enumSizeLimit: -1000 } as const;

interface UploadImageParams {
  images: readonly PickedImage[];
  onError?: (error: unknown, image: PickedImage) => void;
  beforeUpload?: () => void;
  endUpload?: () => void;
}

/** The upload target of a picture, and the picture's name (`key`) in the feedback service. */
interface FeedbackUploadInfo {
  upload_url: string;
  upload_body: Readonly<Record<string, string>>;
  key: string;
}

export const feedbackUrl = (path: string): string =>
  `${getTradeDependencyInstance().getRunTimeHost().TRADE_HOST}/feedback${path}`;

/** Uploads pictures for the feedback service. Emits their names there, in the same order. */
export const upLoadImage = ({
  images,
  onError,
  beforeUpload,
  endUpload,
}: UploadImageParams): Observable<string[]> => {
  /** Sends a request for each picture, all in parallel. Fails with the first failure. */
  const forAllImages = <T>(request: (image: PickedImage, index: number) => Observable<T>) =>
    forkJoin(
      images.map((image, index) =>
        request(image, index).pipe(
          catchError((error) => {
            onError?.(error, image);
            return throwError(() => error);
          }),
        ),
      ),
    );

  return defer(() => {
    const tooLarge = images.find(({ fileSize }) => fileSize >= MAX_SIZE_LIMIT);
    if (tooLarge) {
      const error = {
        code: UploadFailedCode.enumSizeLimit,
        message: 'out of size',
        data: images.indexOf(tooLarge) + 1,
      };
      onError?.(error, tooLarge);
      return throwError(() => error);
    }
    beforeUpload?.();
    return forAllImages(({ type, fileSize }) =>
      postAsUser<FeedbackUploadInfo>(
        feedbackUrl('/resource/'),
        { content_type: type, size: fileSize },
        { mayBeSentTwice: true },
      ),
    ).pipe(
      concatMap((uploadTargets) =>
        forAllImages((image, index) => {
          const { upload_url = '', upload_body = {} } = uploadTargets[index] ?? {};
          return Api.post(upload_url, pictureForm(upload_body, image, image.fileName));
        }).pipe(map(() => uploadTargets.map(({ key }) => key))),
      ),
      tap(() => endUpload?.()),
    );
  });
};
