import { vi } from 'vitest';

/**
 * Gives charts a size and a canvas that draws nothing, until `vi.restoreAllMocks`: jsdom has
 * neither. `fillText` receives the texts that a chart writes.
 */
export function simulateCanvas(fillText = (_text: string, _x: number, _y: number) => {}): void {
  const context: object = new Proxy(() => context, {
    get: (_, name) => {
      if (name === 'width') return 10;
      return name === 'fillText' ? fillText : context;
    },
    set: () => true,
  });
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(context as never);
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(390);
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(400);
}
