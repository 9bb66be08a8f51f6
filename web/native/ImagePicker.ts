import type { ImagePicker as Picker } from 'react-native';
import { chooseSection } from '../overlay/cropper';
import { drawPicture, readPicture } from './picture';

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

export const ImagePicker: Picker = {
  async pickPhoto(crop) {
    const address = URL.createObjectURL(await chooseFile());
    try {
      const picture = await readPicture(address);
      const section = await chooseSection(picture, crop);
      return { path: drawPicture(picture, section, crop, 'JPEG', crop.quality) };
    } finally {
      URL.revokeObjectURL(address);
    }
  },
};
