import { formFile, type PictureFile } from './formFile';

/** On phones a form also takes what only names a file. */
interface PhoneForm {
  append(name: string, value: string | object): void;
}

/** A form of some fields, which the receiver reads in their order, and a file at its end. */
export const pictureForm = (
  fields: Readonly<Record<string, string>>,
  picture: PictureFile,
  name: string,
): object => {
  const form: PhoneForm = new FormData();
  for (const [field, value] of Object.entries(fields)) form.append(field, value);
  form.append('file', formFile(picture, name));
  return form;
};
