/**
 * Loads a picture. The app and its simulated native part exchange pictures as "data:" addresses,
 * which needn't be released.
 */
export async function readPicture(address: string): Promise<HTMLImageElement> {
  const picture = new Image();
  picture.src = address;
  await picture.decode();
  return picture;
}

/** A rectangular part of a picture. */
export interface Section {
  x: number;
  y: number;
  width: number;
  height: number;
}

interface DrawOptions {
  width: number;
  height: number;
  format: 'JPEG' | 'PNG';
  /** The quality of the new picture, from 0 to 1. */
  quality: number;
}

/**
 * Draws a section of a picture at the given size. The new picture contains no metadata of the
 * camera.
 */
export function drawPicture(
  picture: HTMLImageElement,
  section: Section,
  { width, height, format, quality }: DrawOptions,
): string {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  canvas
    .getContext('2d')
    ?.drawImage(picture, section.x, section.y, section.width, section.height, 0, 0, width, height);
  return canvas.toDataURL(`image/${format.toLowerCase()}`, quality);
}
