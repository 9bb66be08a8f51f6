import { removeLink } from './pageLink';

/** The size of the simulated phone, in pixels. */
const PHONE = { width: 390, height: 844 };
const MAX_PHONE_WIDTH = 600;
/** The phone shrinks no further in a low window: browser zoom must be able to enlarge it. */
const MIN_SCALE = 0.7;
/**
 * The phone gets no shorter than this, in its own pixels: the window is also low while a keyboard is
 * open.
 */
const MIN_HEIGHT = 360;

/**
 * Whether the window is so wide that the app must run in a narrow frame: the app's sizes depend on
 * the window's width.
 */
export const needsFrame = () =>
  window.top === window && matchMedia(`(min-width: ${MAX_PHONE_WIDTH + 1}px)`).matches;

export function showInFrame(root: HTMLElement): void {
  const frame = document.createElement('iframe');
  frame.title = 'Kestrelvane';
  frame.src = location.href;
  // The app in the frame opens the link: another load of this page must not open it again.
  removeLink();
  frame.className = 'phone-frame';
  frame.style.width = `${PHONE.width}px`;
  frame.style.height = `${PHONE.height}px`;
  // Scales the phone down if the window is too low for it, and then makes it shorter, so that the
  // tabs at its lower edge are always visible.
  const fill = () => {
    const { innerHeight } = window;
    const scale = Math.max(MIN_SCALE, Math.min(1, innerHeight / PHONE.height));
    const height = Math.max(MIN_HEIGHT, Math.min(PHONE.height, innerHeight / scale));
    frame.style.scale = String(scale);
    frame.style.height = `${height}px`;
    // Scaling leaves the height of the layout as it was: without this, the page would scroll on.
    frame.style.marginBottom = `${(scale - 1) * height}px`;
  };
  fill();
  window.addEventListener('resize', fill);
  root.className = 'phone-desk';
  root.append(frame);
  // Keys must reach the app before anybody has clicked in it, and after a click beside it.
  frame.addEventListener('load', () => frame.focus());
  root.addEventListener('mousedown', (event) => event.preventDefault());

  if (import.meta.env.MODE === 'production') return;
  // Makes the remote control of the page in the frame available in the console of the outer page.
  Object.defineProperty(globalThis, 'kestrelvaneDevice', {
    get: () => frame.contentWindow?.kestrelvaneDevice,
  });
}
