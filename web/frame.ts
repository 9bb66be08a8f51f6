const PHONE = { width: 390, height: 844 };
const MAX_PHONE_WIDTH = 600;

/**
 * The app's sizes depend on the window's width, so on a wide window the app runs in a narrow frame.
 */
export const needsFrame = () =>
  window.top === window && matchMedia(`(min-width: ${MAX_PHONE_WIDTH + 1}px)`).matches;

export function showInFrame(root: HTMLElement): void {
  const frame = document.createElement('iframe');
  frame.title = 'Kestrelvane';
  frame.src = location.href;
  frame.className = 'phone-frame';
  // In a low window, show the whole phone at a smaller size.
  const fill = () => {
    frame.style.scale = String(Math.min(1, window.innerHeight / PHONE.height));
  };
  fill();
  window.addEventListener('resize', fill);
  root.className = 'phone-desk';
  root.append(frame);

  if (import.meta.env.MODE === 'production') return;
  // Makes the same remote control available in the console of the outer page.
  Object.defineProperty(globalThis, 'kestrelvaneDevice', {
    get: () => frame.contentWindow?.kestrelvaneDevice,
  });
}
