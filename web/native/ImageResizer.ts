/*
 * Scales a picture down to fit into a box, keeping its proportions, and returns the drawn copy
 * with its size in bytes.
 */
import type { ImageResizer as Resizer } from 'react-native';
import { drawPicture, readPicture } from './picture';

export const ImageResizer: Resizer = {
  async resize(source, maxWidth, maxHeight, format, quality) {
    const picture = await readPicture(source);
    const { naturalWidth, naturalHeight } = picture;
    // The 1 prevents enlarging: 4000 × 3000 in a box of 1000 × 1000 gives 0.25, so 1000 × 750.
    const scale = Math.min(1, maxWidth / naturalWidth, maxHeight / naturalHeight);
    const width = Math.max(1, Math.round(naturalWidth * scale));
    const height = Math.max(1, Math.round(naturalHeight * scale));
    const whole = { x: 0, y: 0, width: naturalWidth, height: naturalHeight };
    const uri = drawPicture(picture, whole, { width, height, format, quality: quality / 100 });
    const { length: size } = atob(uri.slice(uri.indexOf(',') + 1));
    return { uri, path: uri, size, width, height };
  },
};
