import { Constants } from './Constants';

export interface PictureFile {
  uri: string;
  path: string;
  type: 'image/jpeg';
}

/** What a form takes as a file: the phone reads it from the disk while it sends the form. */
export const formFile = ({ uri, path, type }: PictureFile, name: string): object => ({
  uri: Constants.isIos ? path : uri,
  type,
  name,
});
