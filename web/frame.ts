const PHONE = { width: 390, height: 844 };
const MAX_PHONE_WIDTH = 600;

/** Sizes follow the window's width, so on a wide window the app needs a narrow one of its own. */
export const needsFrame = () =>
  window.top === window && matchMedia(`(min-width: ${MAX_PHONE_WIDTH + 1}px)`).matches;

export function showInFrame(root: HTMLElement): void {
  const frame = document.createElement('iframe');
  frame.title = 'Kestrelvane';
  frame.src = location.href;
  frame.className = 'phone-frame';
  // A low window shows the whole phone smaller, rather than a part of it.
  const fill = () => {
    frame.style.scale = String(Math.min(1, window.innerHeight / PHONE.height));
  };
  fill();
  window.addEventListener('resize', fill);
  root.className = 'phone-desk';
  root.append(frame);

  if (import.meta.env.MODE === 'production') return;
  // The console of the outer page holds the same phone.
  Object.defineProperty(globalThis, 'kestrelvaneDevice', {
    get: () => frame.contentWindow?.kestrelvaneDevice,
  });
}
