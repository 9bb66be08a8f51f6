/*
 * Checks which presses, back keys and reloads the progress overlay holds up, and that hiding it
 * frees them again. The overlay's listeners sit on the window and outlive a test's page, so each
 * test ends with an overlay that blocks nothing.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { pressBack } from '../phone/BackHandler';
import { openDialog } from './dialog';
import { hideProgress, type Mask, type ProgressSign, showProgress } from './progress';

const onPress = vi.fn();
/**
 * A scripted click reaches the button even under an overlay, like one by keyboard or screen
 * reader.
 */
const press = (name: string) => {
  const button = [...document.querySelectorAll('button')].find((each) => each.textContent === name);
  button?.click();
};

beforeEach(() => {
  onPress.mockClear();
  const button = document.createElement('button');
  button.textContent = 'Buy';
  button.addEventListener('click', onPress);
  document.body.replaceChildren(button);
});

it('blocks presses by keyboard and screen reader, as it blocks touches, while a request runs', () => {
  showProgress('busy', '', 'clear');
  press('Buy');
  expect(onPress).not.toHaveBeenCalled();
  // The browser's Back button must not leave the page either.
  expect(pressBack()).toBe(true);
  openDialog({ title: 'Sign in again?', actions: [{ text: 'Sign in', onPress }] });
  press('Sign in');
  expect(onPress).toHaveBeenCalledOnce();

  hideProgress();
  expect(pressBack()).toBe(false);
  press('Buy');
  showProgress('busy', '', 'none');
  press('Buy');
  // One press in the dialog, one after hiding, and one under the mask "none".
  expect(onPress).toHaveBeenCalledTimes(3);
});

it.each<[what: string, sign: ProgressSign, mask: Mask, isAsked: boolean]>([
  ['a request blocks the page', 'busy', 'clear', true],
  ['an upload blocks the page', 0.5, 'black', true],
  ['a request blocks nothing', 'busy', 'none', false],
  ['a result is visible', 'success', 'clear', false],
])('lets the browser ask before a reload only while a request blocks the page: %s', (...given) => {
  const [, sign, mask, isAsked] = given;
  // `dispatchEvent` returns false once a listener has called `preventDefault`, which is how a page
  // requests the question.
  const isReloadAsked = () =>
    !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
  // Starts with a blocking request, so that the second call must also remove the listener that the
  // first has added.
  showProgress('busy', '', 'clear');
  showProgress(sign, '', mask);
  expect(isReloadAsked()).toBe(isAsked);
  hideProgress();
  expect(isReloadAsked()).toBe(false);
});
