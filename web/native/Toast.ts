/*
 * Shows a toast by passing its text to the overlay.
 */
import { showToast } from '../overlay/toast';

export const Toast = { show: (text: string) => showToast(text) };
