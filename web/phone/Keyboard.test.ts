/*
 * Checks that a lower viewport is reported as an open keyboard while an input has the focus, and
 * as closed once the focus is lost.
 */
import { expect, it, vi } from 'vitest';

class FakeViewport extends EventTarget {
  height = 800;
  scale = 1;
}

it('reports a lower window as a keyboard only as long as the user is typing', async () => {
  const viewport = new FakeViewport();
  vi.stubGlobal('visualViewport', viewport);
  vi.stubGlobal('innerHeight', 800);
  // `Keyboard.ts` reads the window's size and viewport while it loads, so a fresh import must
  // follow the stubs.
  vi.resetModules();
  const { Keyboard } = await import('./Keyboard');
  const events: string[] = [];
  for (const name of ['keyboardDidShow', 'keyboardDidHide'] as const)
    Keyboard.addListener(name, () => events.push(name));

  const input = document.body.appendChild(document.createElement('input'));
  input.focus();
  vi.stubGlobal('innerHeight', 500);
  viewport.height = 500;
  viewport.dispatchEvent(new Event('resize'));
  expect(events).toEqual(['keyboardDidShow']);
  // The user may have made the window lower: then its size stays the same.
  input.blur();
  // The blur is handled in a timeout, so the second event comes later.
  await vi.waitFor(() => expect(events).toEqual(['keyboardDidShow', 'keyboardDidHide']));
});
