import { type PictureFile, pictureForm } from '@kestrelvane/quilmo_trade_ui';
import axios from 'axios';
import { defer, map, type Observable, of } from 'rxjs';

/** Where the account service wants a picture. */
export interface UploadTarget {
  filename: string;
  /** Absent when nothing has to be sent. */
  post?: { url: string; fields: Readonly<Record<string, string>> };
}

/** Sends a picture to its place, and gives the name that it has there. */
export function uploadImage(
  { filename, post }: UploadTarget,
  file: PictureFile,
): Observable<string> {
  if (!post) return of(filename);
  const form = pictureForm(post.fields, file, filename);
  return defer(() => axios.post(post.url, form)).pipe(map(() => filename));
}
