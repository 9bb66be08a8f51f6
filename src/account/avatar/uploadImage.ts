import axios from 'axios';
import { defer, map, type Observable, of } from 'rxjs';
import { formFile, type PictureFile } from '../../device/formFile';

/** Where the account service wants a picture. */
export interface UploadTarget {
  filename: string;
  /** Absent when nothing has to be sent. */
  post?: { url: string; fields: Readonly<Record<string, string>> };
}

/** On phones a form also takes what only names a file. */
interface PhoneForm {
  append(name: string, value: string | object): void;
}

/** Sends a picture to its place, and gives the name that it has there. */
export function uploadImage(
  { filename, post }: UploadTarget,
  file: PictureFile,
): Observable<string> {
  if (!post) return of(filename);
  const form: PhoneForm = new FormData();
  // The store knows its callers by these fields, and reads them in their order.
  for (const [name, value] of Object.entries(post.fields)) form.append(name, value);
  form.append('file', formFile(file, filename));
  return defer(() => axios.post(post.url, form)).pipe(map(() => filename));
}
