import { NativeModules, type PhotoCrop } from 'react-native';

const { ImagePicker, ImageResizer } = NativeModules;

export const pickPhoto = (crop: PhotoCrop) => ImagePicker.pickPhoto(crop);

export const resizeImage = (...wanted: Parameters<typeof ImageResizer.resize>) =>
  ImageResizer.resize(...wanted);

export const savePhoto = (uri: string) => ImagePicker.savePhoto(uri);
