import type { ResizedImage } from 'react-native';
import { concatMap, defer, type Observable, of } from 'rxjs';
import { resizeImage } from '../../device/photos';

interface HandleImageOptions {
  uri: string;
  originWidth?: number;
  originHeight?: number;
  /**
   * Largest width and height of the result in pixels; by default `originWidth` and `originHeight`.
   */
  maxOutWidth?: number;
  maxOutHeight?: number;
  /** Quality of the compressed picture, from 0 to 100. */
  quality?: number;
  /** The file must be smaller than this many bytes. 0 allows any size. */
  maxOutSize?: number;
  compressFormat?: 'JPEG' | 'PNG';
  /** Which attempt this is, from 1: the function calls itself until the file is small enough. */
  handleTimes?: number;
}

const MAX_ATTEMPTS = 10;

/**
 * Shrinks a picture until its file is small enough, with lower quality and size at each attempt.
 */
export function handleImage({
  uri,
  originWidth = 1920,
  originHeight = 1920,
  maxOutWidth = originWidth,
  maxOutHeight = originHeight,
  quality = 100,
  maxOutSize = 0,
  compressFormat = 'JPEG',
  handleTimes = 1,
}: HandleImageOptions): Observable<ResizedImage> {
  return defer(() => resizeImage(uri, maxOutWidth, maxOutHeight, compressFormat, quality)).pipe(
    concatMap((image) => {
      const { size, width, height } = image;
      if (!maxOutSize || size < maxOutSize || handleTimes > MAX_ATTEMPTS) return of(image);
      const [qualityStep, scale] = size > 2 * maxOutSize ? [20, 0.8] : [10, 0.9];
      return handleImage({
        uri: image.uri,
        originWidth: width,
        originHeight: height,
        maxOutWidth: width * scale,
        maxOutHeight: height * scale,
        quality: Math.max(0, quality - qualityStep),
        maxOutSize,
        compressFormat,
        handleTimes: handleTimes + 1,
      });
    }),
  );
}
