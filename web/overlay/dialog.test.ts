import { expect, it, vi } from 'vitest';
import { openDialog } from './dialog';

it('ignores further taps until a slow phone has had time to report them', () => {
  vi.useFakeTimers();
  let drawFrame: FrameRequestCallback = () => {};
  vi.spyOn(globalThis, 'requestAnimationFrame').mockImplementation((draw) => {
    drawFrame = draw;
    return 1;
  });
  openDialog({ title: 'Sign in again?', actions: [] });
  const findShield = () => document.querySelector('.phone-layer-shield');

  // The phone needs a second for the frame with the dialog.
  drawFrame(0);
  vi.advanceTimersByTime(1000);
  drawFrame(1000);
  expect(findShield()).toBeTruthy();
  findShield()?.dispatchEvent(new Event('pointerdown'));
  for (const time of [1100, 1200, 1300]) drawFrame(time);
  expect(findShield()).toBeTruthy();
  drawFrame(1400);
  expect(findShield()).toBeNull();
});
