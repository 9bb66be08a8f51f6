import { base64 } from '@scure/base';
import type { PictureFile } from './formFile';

/**
 * The value of a file field in `FormData`. In browsers a picture's `uri` is a data URL, which
 * contains the whole file.
 */
export const formFile = ({ uri, type }: PictureFile, name: string): object =>
  new File([base64.decode(uri.slice(uri.indexOf(',') + 1)).slice()], name, { type });
