/*
 * Tests when a part that can't be loaded leads to a reload of the page, to a notice, or to
 * neither. The browser is replaced by stubs for the location, the server and the clock, which the
 * variables below control. `recoverMissingParts` is called once for all tests, so each test has to
 * undo what it changes.
 */
import { loadInAdvance } from '@kestrelvane/ui_base';
import { fireEvent } from '@testing-library/react';
import { afterEach, beforeAll, expect, it, test, vi } from 'vitest';
import { recoverMissingParts, setReloadNotice } from './missingParts';
import { openDialog } from './overlay/dialog';
import { hideProgress, showProgress } from './overlay/progress';

const page = '<script type="module" src="/assets/index-1.js"></script>';
const part = 'https://app.test/assets/AboutPage-1.js';
const importOfPart = 'https://app.test/assets/list-1.js';

const reload = vi.fn();
const showNotice = vi.fn();
let missingScript: string | undefined;
/**
 * Feeds the mocked clock in milliseconds: 30 becomes 30,000, which is too early for another
 * reload, and 60 becomes 60,000, which is just late enough.
 */
let secondsSinceReload = 60;
let isOpened = true;

beforeAll(() => {
  vi.stubGlobal('location', { pathname: '/', reload });
  // The server sends the same page as the document has, so no new version is the reason for a
  // reload. A missing script gets a successful response of type HTML, so only the type gives it
  // away.
  vi.stubGlobal('fetch', async (address: string) => {
    if (address === '/') return new Response(page);
    const type = address === missingScript ? 'text/html' : 'text/javascript';
    return new Response('', { headers: { 'Content-Type': type } });
  });
  vi.spyOn(performance, 'now').mockImplementation(() => secondsSinceReload * 1000);
  // Comes before the page's own script, so the tests would fail if the first script were taken
  // regardless of its address.
  const extension = '<script type="module" src="moz-extension://wallet/page.js"></script>';
  const preload = `<link rel="modulepreload" href="${importOfPart}">`;
  document.body.innerHTML = extension + page + preload;
  // Has to be set before `recoverMissingParts` runs, so that it takes the page for a reloaded one.
  window.name = 'reloaded';
  setReloadNotice(showNotice);
  recoverMissingParts();
});

// Clears the recorded calls but keeps the mocked clock working.
afterEach(() => vi.clearAllMocks());

/** Reports the part as missing. The test can't import it either, like a browser that has given it up. */
async function failToLoadPart() {
  const payload = new TypeError(`Failed to fetch dynamically imported module: ${part}`);
  window.dispatchEvent(Object.assign(new Event('vite:preloadError'), { payload }));
  if (!isOpened) await expect(loadInAdvance(() => Promise.reject(payload))).rejects.toBe(payload);
  // Dispatching an event doesn't wait for asynchronous listeners, so this gives their requests
  // time to finish before the test checks the mocks.
  await new Promise((done) => {
    setTimeout(done, 50);
  });
}

test.each<[when: string, begin: () => void, end: () => void]>([
  [
    'the page was reloaded less than a minute ago',
    () => {
      secondsSinceReload = 30;
    },
    () => {
      secondsSinceReload = 60;
    },
  ],
  [
    'the server lacks an import of the part',
    () => {
      missingScript = importOfPart;
    },
    () => {
      missingScript = undefined;
    },
  ],
  [
    'the browser requests the part again',
    () => vi.doMock(part, () => ({})),
    () => vi.doUnmock(part),
  ],
  [
    'the user has not opened the part',
    () => {
      isOpened = false;
    },
    () => {
      isOpened = true;
    },
  ],
  ['a request blocks the screen', () => showProgress('busy', '', 'clear'), hideProgress],
  [
    'the user has to answer a question',
    () => openDialog({ title: 'Stop it?', actions: [{ text: 'Stop', onPress: () => {} }] }),
    () => document.querySelector<HTMLElement>('.phone-button')?.click(),
  ],
  [
    'a toast shows the result of an order',
    () => document.body.insertAdjacentHTML('beforeend', '<p role="alert">Created</p>'),
    () => document.querySelector('[role="alert"]')?.remove(),
  ],
])(
  'reloads the page for a part that the browser has given up, but not while %s',
  async (_, begin, end) => {
    begin();
    await failToLoadPart();
    expect(reload).not.toHaveBeenCalled();
    end();
    // The same failure now has to reload the page, which proves that only the obstacle prevented
    // it before.
    await failToLoadPart();
    expect(reload).toHaveBeenCalledOnce();
    expect(showNotice).not.toHaveBeenCalled();
  },
);

it('asks the user to reload the page while it contains typed text, once for each press', async () => {
  for (const tag of ['input', 'textarea']) {
    const field = document.createElement(tag);
    document.body.append(field);
    fireEvent.input(field, { target: { value: 'A note' } });
    for (const notices of [1, 2]) {
      fireEvent.click(document.body);
      await failToLoadPart();
      // The second failure after the same press must not add a notice: two presses with two
      // failures each make 2 notices, not 4.
      await failToLoadPart();
      expect(showNotice, tag).toHaveBeenCalledTimes(notices);
    }
    expect(reload, tag).not.toHaveBeenCalled();
    // Without the field and the recorded notices, the next tag starts afresh and counts from 1
    // again.
    field.remove();
    showNotice.mockClear();
  }
  // A checkbox has the value "on" by default and sends input events too, but it holds no typed
  // text, so the page may reload.
  const checkbox = document.createElement('input');
  checkbox.type = 'checkbox';
  document.body.append(checkbox);
  fireEvent.input(checkbox);
  await failToLoadPart();
  expect(reload).toHaveBeenCalledOnce();
});
