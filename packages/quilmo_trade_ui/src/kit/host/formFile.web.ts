import { base64 } from '@scure/base';
import type { PictureFile } from './formFile';

/** Pictures have no file here: their addresses hold them whole. */
export const formFile = ({ uri, type }: PictureFile, name: string): object =>
  new File([base64.decode(uri.slice(uri.indexOf(',') + 1)).slice()], name, { type });
