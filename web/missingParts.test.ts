import { fireEvent } from '@testing-library/react';
import { expect, it, vi } from 'vitest';

it('reloads the page for a missing part in Firefox, but not twice in a minute, and never while it contains typed text', async () => {
  const page = '<script type="module" src="/assets/index-1.js"></script>';
  const part = 'https://app.test/assets/AboutPage-1.js';
  const reload = vi.fn();
  const fetchFile = vi.fn(async (address: string) =>
    address === '/'
      ? new Response(page)
      : new Response('', { headers: { 'Content-Type': 'text/javascript' } }),
  );
  vi.stubGlobal('mozInnerScreenX', 0);
  vi.stubGlobal('location', { pathname: '/', reload });
  vi.stubGlobal('fetch', fetchFile);
  const extension = '<script type="module" src="moz-extension://wallet/page.js"></script>';
  document.body.innerHTML = extension + page;
  // The page was reloaded half a minute ago.
  window.name = 'reloaded';
  const getTime = vi.spyOn(performance, 'now').mockReturnValue(30_000);
  const { recoverMissingParts } = await import('./missingParts');
  recoverMissingParts();

  const failToLoadPart = async () => {
    const payload = new TypeError(`error loading dynamically imported module: ${part}`);
    window.dispatchEvent(Object.assign(new Event('vite:preloadError'), { payload }));
    await new Promise((done) => {
      setTimeout(done, 50);
    });
  };
  await failToLoadPart();
  expect(reload).not.toHaveBeenCalled();

  getTime.mockReturnValue(60_000);
  for (const tag of ['input', 'textarea']) {
    const field = document.createElement(tag);
    document.body.append(field);
    fireEvent.input(field, { target: { value: 'A note' } });
    await failToLoadPart();
    expect(reload, tag).not.toHaveBeenCalled();
    field.remove();
  }
  await failToLoadPart();
  expect(reload).toHaveBeenCalledOnce();
});
