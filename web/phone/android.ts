/*
 * Gives code written for Android its permission and toast interfaces: each permission counts as
 * granted, and each way to show a toast ends in the same `showToast`.
 */
import { showToast } from '../overlay/toast';

/**
 * Simulates Android's permissions. The browser asks for permissions by itself when they are first
 * needed.
 */
export const PermissionsAndroid = {
  PERMISSIONS: {
    CAMERA: 'android.permission.CAMERA',
    POST_NOTIFICATIONS: 'android.permission.POST_NOTIFICATIONS',
    READ_EXTERNAL_STORAGE: 'android.permission.READ_EXTERNAL_STORAGE',
    READ_MEDIA_IMAGES: 'android.permission.READ_MEDIA_IMAGES',
    WRITE_EXTERNAL_STORAGE: 'android.permission.WRITE_EXTERNAL_STORAGE',
  },
  RESULTS: { GRANTED: 'granted', DENIED: 'denied', NEVER_ASK_AGAIN: 'never_ask_again' },
  check: async () => true,
  // Must equal `RESULTS.GRANTED`, with which callers compare the answer.
  request: async () => 'granted',
};

export const ToastAndroid = {
  SHORT: 2000,
  LONG: 3500,
  TOP: 0,
  CENTER: 1,
  BOTTOM: 2,
  show: showToast,
  showWithGravity: showToast,
  showWithGravityAndOffset: showToast,
};
