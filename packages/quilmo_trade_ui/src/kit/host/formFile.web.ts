import { base64 } from '@scure/base';
import type { PictureFile } from './formFile';

/** In browsers `uri` is a data URL that contains the whole picture. */
export const formFile = ({ uri, type }: PictureFile, name: string): object =>
  new File([base64.decode(uri.slice(uri.indexOf(',') + 1)).slice()], name, { type });
