import { crc32, deflateSync } from 'node:zlib';

type Colour = readonly [red: number, green: number, blue: number];

/** A shape on a square picture. Later shapes cover earlier ones. */
export interface Shape {
  colour: Colour;
  /** The distance from a point to the edge of the shape, in pixels; negative inside the shape. */
  distance(x: number, y: number): number;
}

const CHANNELS = 4;

function chunk(type: string, content: Buffer): Buffer {
  const named = Buffer.concat([Buffer.from(type), content]);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(content.length, 0);
  frame.writeUInt32BE(crc32(named), 4);
  return Buffer.concat([frame.subarray(0, 4), named, frame.subarray(4)]);
}

function png(size: number, pixels: Buffer): Buffer {
  const header = Buffer.alloc(13);
  header.writeUInt32BE(size, 0);
  header.writeUInt32BE(size, 4);
  // The colour format: 8 bits for each of red, green, blue and opacity.
  header.set([8, 6], 8);
  // Each line of pixels begins with a byte that names its filter. 0 means no filter.
  const lines = Array.from({ length: size }, (_, y) =>
    Buffer.concat([
      Buffer.alloc(1),
      pixels.subarray(y * size * CHANNELS, (y + 1) * size * CHANNELS),
    ]),
  );
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(Buffer.concat(lines))),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

/** Draws a PNG picture with smooth edges on a transparent ground. */
export function drawPicture(size: number, shapes: readonly Shape[]): Buffer {
  const pixels = Buffer.alloc(size * size * CHANNELS);
  for (const { colour, distance } of shapes) {
    for (let pixel = 0; pixel < size * size; pixel += 1) {
      const outside = distance((pixel % size) + 0.5, Math.floor(pixel / size) + 0.5);
      const covered = Math.min(Math.max(0.5 - outside, 0), 1);
      if (covered === 0) continue;
      const offset = pixel * CHANNELS;
      const below = ((pixels[offset + 3] ?? 0) / 255) * (1 - covered);
      const opacity = covered + below;
      for (let channel = 0; channel < 3; channel += 1) {
        const strength = (colour[channel] ?? 0) * covered + (pixels[offset + channel] ?? 0) * below;
        pixels[offset + channel] = strength / opacity;
      }
      pixels[offset + 3] = opacity * 255;
    }
  }
  return png(size, pixels);
}
