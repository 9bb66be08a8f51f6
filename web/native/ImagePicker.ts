/*
 * Lets the user choose a picture file, and returns it either whole, as a data address, or cut to a
 * section that the user selects. Both ways begin with `chooseFile`, but treat a cancelled choice
 * differently.
 */
import type { ImagePicker as Picker } from 'react-native';
import { chooseSection } from '../overlay/cropper';
import { drawPicture, readPicture } from './picture';
import { savePhoto } from './shareImage';

const chooseFile = () =>
  new Promise<File>((resolve, reject) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = 'image/*';
    input.addEventListener('change', () => {
      const file = input.files?.[0];
      if (file) resolve(file);
    });
    input.addEventListener('cancel', () => reject(new Error('No photo was chosen')));
    input.click();
  });

const dataAddress = (file: File) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(new Error('The picture could not be read'));
    reader.readAsDataURL(file);
  });

/** Phones take photos in formats that some browsers can't read. */
const readPhoto = (address: string) =>
  readPicture(address).catch(() => {
    // The code lets callers tell this failure from a cancelled choice, whose error has none.
    throw Object.assign(new Error('The photo could not be read'), { code: 'unreadable' });
  });

export const ImagePicker: Picker = {
  async showImagePicker() {
    // A cancelled choice becomes `null` here, whereas `pickPhoto` passes the rejection on to its
    // caller.
    const file = await chooseFile().catch(() => null);
    if (!file) return null;
    const { type, name: fileName, size: fileSize } = file;
    return { uri: await dataAddress(file), type, fileName, fileSize };
  },
  async pickPhoto(crop) {
    const address = URL.createObjectURL(await chooseFile());
    try {
      const picture = await readPhoto(address);
      const section = await chooseSection(picture, crop);
      return { path: drawPicture(picture, section, { ...crop, format: 'JPEG' }) };
    } finally {
      // Runs after the section is drawn, and also if reading or choosing fails; otherwise the
      // browser would keep the file in memory for the address.
      URL.revokeObjectURL(address);
    }
  },
  savePhoto,
};
