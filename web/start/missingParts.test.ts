/*
 * Runs the real failure handler against a simulated server, clock and location, and checks when it
 * reloads the page. The setup makes a reload the only remedy: the server answers with the same
 * version and all scripts, a spinner is visible, and importing the part fails. Each case in the
 * table spoils one condition, expects no reload, restores it and expects one. The handler is
 * registered once and the state is shared, so a case that doesn't undo its change breaks the later
 * ones.
 */
import { loadForScreen, loadInAdvance } from '@kestrelvane/ui_base/src/loadWithRetry';
import { fireEvent } from '@testing-library/react';
import { afterEach, beforeAll, expect, it, test, vi } from 'vitest';
import { openDialog } from '../overlay/dialog';
import { hideProgress, showProgress } from '../overlay/progress';
import { recoverMissingParts, setReloadNotice } from './missingParts';

const page = '<script type="module" src="/assets/index-1.js"></script>';
const part = 'https://app.test/assets/AboutPage-1.js';
const importOfPart = 'https://app.test/assets/list-1.js';

const reload = vi.fn();
const showNotice = vi.fn();
/** Makes the browser give up the part: it never requests it again. */
const giveUpPart = () =>
  vi.doMock(part, () => {
    throw new TypeError('Failed to fetch');
  });
let missingScript: string | undefined;
let isOnline = true;
let secondsSinceReload = 60;
const spinner = document.createElement('div');
spinner.role = 'progressbar';

beforeAll(() => {
  vi.stubGlobal('location', { pathname: '/', reload });
  vi.stubGlobal('fetch', async (address: string) => {
    if (!isOnline) throw new TypeError('Failed to fetch');
    if (address === '/') return new Response(page);
    // A missing script is simulated as a successful answer of the wrong type, so the handler must
    // look at `Content-Type`, not only at the status.
    const type = address === missingScript ? 'text/html' : 'text/javascript';
    return new Response('', { headers: { 'Content-Type': type } });
  });
  // At 60 seconds the handler compares 60,000 < 60,000, which is false, so a reload is allowed; at
  // 30 seconds it is blocked.
  vi.spyOn(performance, 'now').mockImplementation(() => secondsSinceReload * 1000);
  // Comes before the page's own script, but its address doesn't start with a slash, so the
  // comparison of versions must skip it.
  const extension = '<script type="module" src="moz-extension://wallet/page.js"></script>';
  const preload = `<link rel="modulepreload" href="${importOfPart}">`;
  document.body.innerHTML = extension + page + preload;
  document.body.append(spinner);
  // The simulated page gives no element a size.
  vi.spyOn(spinner, 'getClientRects').mockReturnValue([new DOMRect()] as never);
  // Must be set before `recoverMissingParts`, which reads the name once and clears it. Without it,
  // the case with 30 seconds would reload.
  window.name = 'reloaded';
  giveUpPart();
  setReloadNotice(showNotice);
  recoverMissingParts();
});

afterEach(() => vi.clearAllMocks());

let load = loadForScreen;

/** Reports the part as missing. */
async function failToLoadPart() {
  // The address must end the message: the handler extracts it from there.
  const payload = new TypeError(`Failed to fetch dynamically imported module: ${part}`);
  window.dispatchEvent(Object.assign(new Event('vite:preloadError'), { payload }));
  // Fails with the same error object as the event, by which the handler tells a screen's failure
  // from one in advance. Only the first attempt fails.
  void load(vi.fn(async () => {}).mockRejectedValueOnce(payload));
  await new Promise((done) => {
    setTimeout(done, 50);
  });
  // Ends after the import by which the page finds out whether the browser has given the part up: on
  // a busy machine, that takes longer.
  await import(/* @vite-ignore */ part).catch(() => {});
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
  ['the browser requests the part again', () => vi.doMock(part, () => ({})), giveUpPart],
  ['the user has left the part', () => spinner.remove(), () => document.body.append(spinner)],
  [
    'the user leaves the part before the page has found out what helps',
    () =>
      vi.doMock(part, () => {
        // Runs during the handler's import, after its first look at the spinner, so only the
        // second look can prevent the reload.
        spinner.remove();
        throw new TypeError('Failed to fetch');
      }),
    () => {
      document.body.append(spinner);
      giveUpPart();
    },
  ],
  [
    'the connection is lost again',
    () =>
      vi.doMock(part, () => {
        // The first request for the page has succeeded by now; only the one after the import
        // fails.
        isOnline = false;
        throw new TypeError('Failed to fetch');
      }),
    () => {
      isOnline = true;
      giveUpPart();
    },
  ],
  [
    'the part loads in advance, even if the user waits for something else',
    () => {
      load = loadInAdvance;
    },
    () => {
      load = loadForScreen;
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
    await failToLoadPart();
    expect(reload).toHaveBeenCalledOnce();
    expect(showNotice).not.toHaveBeenCalled();
  },
);

it('asks the user to reload the page while it contains typed text', async () => {
  for (const tag of ['input', 'textarea']) {
    const field = document.createElement(tag);
    // Was edited but is empty, so it must not count as typed text. These fields stay in the page
    // for the last check, which expects a reload despite them.
    const emptied = document.createElement('input');
    document.body.append(field, emptied);
    fireEvent.input(field, { target: { value: 'A note' } });
    fireEvent.input(emptied, { target: { value: '' } });
    await failToLoadPart();
    expect(showNotice, tag).toHaveBeenCalledOnce();
    expect(reload, tag).not.toHaveBeenCalled();
    field.remove();
    showNotice.mockClear();
  }
  const checkbox = document.createElement('input');
  checkbox.type = 'checkbox';
  document.body.append(checkbox);
  fireEvent.input(checkbox);
  await failToLoadPart();
  expect(reload).toHaveBeenCalledOnce();
});
