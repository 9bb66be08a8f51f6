import type { RefObject } from 'react';
import type { View } from 'react-native';
import { captureRef } from 'react-native-view-shot';

interface CaptureOptions {
  format: 'png' | 'jpg';
  /** The quality of a JPEG file, from 0 to 1. */
  quality: number;
}

/** Captures a view as an image file, and returns its address. */
export const captureView = (
  view: RefObject<View | null>,
  options: CaptureOptions,
): Promise<string> => captureRef(view, { ...options, result: 'tmpfile' });
