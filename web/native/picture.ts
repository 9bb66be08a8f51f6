/** Pictures travel between the app and this layer as data: addresses, so nothing has to be freed. */
export async function readPicture(address: string): Promise<HTMLImageElement> {
  const picture = new Image();
  picture.src = address;
  await picture.decode();
  return picture;
}

/** A part of a picture. */
export interface Section {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Quality runs from 0 to 1. What is drawn anew carries no data of the camera. */
export function drawPicture(
  picture: HTMLImageElement,
  { x, y, width, height }: Section,
  target: { width: number; height: number },
  format: 'JPEG' | 'PNG',
  quality: number,
): string {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, target);
  canvas
    .getContext('2d')
    ?.drawImage(picture, x, y, width, height, 0, 0, target.width, target.height);
  return canvas.toDataURL(`image/${format.toLowerCase()}`, quality);
}
