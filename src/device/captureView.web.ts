import { toJpeg, toPng } from 'html-to-image';
import type { captureView as captureOnPhone } from './captureView';

/** A picture for other people's screens, however coarse this one is. */
const PIXELS = 3;

export const captureView: typeof captureOnPhone = async ({ current }, { format, quality }) => {
  // In a browser a view is the element itself.
  const element = current as unknown as HTMLElement | null;
  if (!element) throw new Error('There is nothing to capture');
  const options = {
    quality,
    pixelRatio: Math.max(PIXELS, devicePixelRatio),
    // One picture that can't be copied must not cost all the others.
    onImageErrorHandler: () => {},
  };
  return format === 'png' ? toPng(element, options) : toJpeg(element, options);
};
