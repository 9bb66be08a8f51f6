import { Constants } from '../text/Constants';

export interface PictureFile {
  uri: string;
  /** The path of the file on iOS, if it differs from `uri`. */
  path?: string;
  type: string;
}

/**
 * The value of a file field in `FormData`. Phones read the file from the disk while they send the
 * form.
 */
export const formFile = ({ uri, path = uri, type }: PictureFile, name: string): object => ({
  uri: Constants.isIos ? path : uri,
  type,
  name,
});
