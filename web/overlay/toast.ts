import { element } from './element';

const DURATION_MS = 2000;

let shown: HTMLElement | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

/** Shows a short text over the current screen. A new text replaces the previous one. */
export function showToast(text: string): void {
  shown?.remove();
  clearTimeout(timer);
  const toast = element('div', 'phone-toast', text);
  toast.setAttribute('role', 'status');
  document.body.append(toast);
  shown = toast;
  timer = setTimeout(() => toast.remove(), DURATION_MS);
}
