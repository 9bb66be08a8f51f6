import { fireEvent } from '@testing-library/react';
import { expect, it, vi } from 'vitest';

it('reloads the page for a missing part in Firefox, but never while it contains typed text', async () => {
  const page = '<script type="module" src="/assets/index-1.js"></script>';
  const part = 'https://app.test/assets/AboutPage-1.js';
  const reload = vi.fn();
  const fetchFile = vi.fn(async (address: string) =>
    address === part
      ? new Response('', { headers: { 'Content-Type': 'text/javascript' } })
      : new Response(page),
  );
  vi.stubGlobal('mozInnerScreenX', 0);
  vi.stubGlobal('location', { pathname: '/', reload });
  vi.stubGlobal('fetch', fetchFile);
  document.body.innerHTML = page;
  const { recoverMissingParts } = await import('./missingParts');
  recoverMissingParts();

  const failToLoadPart = async () => {
    const payload = new TypeError(`error loading dynamically imported module: ${part}`);
    window.dispatchEvent(Object.assign(new Event('vite:preloadError'), { payload }));
    await new Promise((done) => {
      setTimeout(done, 50);
    });
  };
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
