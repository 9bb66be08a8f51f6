import { decompressSync, inflateSync, strFromU8 } from 'fflate';

const bytesOf = (data: unknown): Uint8Array => {
  if (data instanceof ArrayBuffer) return new Uint8Array(data);
  if (ArrayBuffer.isView(data))
    return new Uint8Array(data.buffer, data.byteOffset, data.byteLength);
  throw new Error('not a binary frame');
};

/** The text of a websocket frame that is compressed with gzip or zlib, depending on its header. */
export const unpackFrame = (data: unknown): string => strFromU8(decompressSync(bytesOf(data)));

/** The text of a websocket frame that is compressed without a header. */
export const inflateFrame = (data: unknown): string => strFromU8(inflateSync(bytesOf(data)));
