import { formFile, type PictureFile } from './formFile';

/** The `FormData` of phones: it also accepts an object that describes a file. */
interface PhoneForm {
  append(name: string, value: string | object): void;
}

/**
 * Builds a form with text fields, whose order matters to the server, and a picture as the last
 * field.
 */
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
