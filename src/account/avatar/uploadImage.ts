import { type PictureFile, pictureForm } from '@kestrelvane/quilmo_trade_ui';
import { isRecordWith, isText } from '@kestrelvane/trade_lib';
import axios from 'axios';
import { defer, map, type Observable, of } from 'rxjs';

interface UploadTarget {
  filename: string;
  /** The address and the form fields for the upload; absent when the server needs no upload. */
  post?: { url: string; fields: Readonly<Record<string, string>> };
}

export const isUploadTarget = isRecordWith<UploadTarget>({ filename: isText });

/** Uploads a picture, and emits its file name on the server. */
export function uploadImage(
  { filename, post }: UploadTarget,
  file: PictureFile,
): Observable<string> {
  if (!post) return of(filename);
  const form = pictureForm(post.fields, file, filename);
  return defer(() => axios.post(post.url, form)).pipe(map(() => filename));
}
