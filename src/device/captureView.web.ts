import { toJpeg, toPng } from 'html-to-image';
import type { captureView as captureOnPhone } from './captureView';

/**
 * The lowest resolution of a captured picture, in pixels for each point: shared pictures must be
 * sharp on other devices, even if this screen has a low resolution.
 */
const MIN_PIXEL_RATIO = 3;

export const captureView: typeof captureOnPhone = async ({ current }, { format, quality }) => {
  // In a browser, the ref of a view holds its HTML element.
  const element = current as unknown as HTMLElement | null;
  if (!element) throw new Error('There is nothing to capture');
  const options = {
    quality,
    pixelRatio: Math.max(MIN_PIXEL_RATIO, devicePixelRatio),
    // Ignores images that can't be loaded, so that the capture doesn't fail because of them.
    onImageErrorHandler: () => {},
  };
  return format === 'png' ? toPng(element, options) : toJpeg(element, options);
};
