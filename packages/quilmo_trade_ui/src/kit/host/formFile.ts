import { Constants } from '../text/Constants';

export interface PictureFile {
  uri: string;
  /** Where iOS reads it, if that is another place. */
  path?: string;
  type: string;
}

/** What a form takes as a file: the phone reads it from the disk while it sends the form. */
export const formFile = ({ uri, path = uri, type }: PictureFile, name: string): object => ({
  uri: Constants.isIos ? path : uri,
  type,
  name,
});
