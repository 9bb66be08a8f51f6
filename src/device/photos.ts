/*
 * Forwards picking, resizing and saving pictures to the native modules; `resizeImage` takes its
 * parameter types from the module.
 */
import { NativeModules, type PhotoCrop } from 'react-native';

const { ImagePicker, ImageResizer } = NativeModules;

export const pickPhoto = (crop: PhotoCrop) => ImagePicker.pickPhoto(crop);

export const resizeImage = (...args: Parameters<typeof ImageResizer.resize>) =>
  ImageResizer.resize(...args);

export const savePhoto = (uri: string) => ImagePicker.savePhoto(uri);
