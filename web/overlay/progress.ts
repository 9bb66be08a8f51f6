import { isKeyPress } from '@kestrelvane/quilmo_trade_ui/src/kit/presses/pressEvents.web';
import { BackHandler } from '../phone/BackHandler';
import { element } from './element';

export type ProgressSign = 'busy' | 'info' | 'success' | 'error' | number;

/** How the overlay covers the screen behind it. */
export type Mask = 'none' | 'clear' | 'black';

/**
 * How long an info, success or error sign is visible. The sign of a running request stays until the
 * app hides it.
 */
const SIGN_DURATION_MS = 2000;

/** Keys press a button by a click, but other controls, such as menu entries, directly. */
const PRESSES = ['click', 'keydown'] as const;

let shown: HTMLElement | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;
let backSubscription: ReturnType<typeof BackHandler.addEventListener> | undefined;

function drawSign(sign: ProgressSign): HTMLElement {
  if (typeof sign !== 'number') return element('span', `phone-sign phone-sign-${sign}`);
  const bar = document.createElement('progress');
  bar.value = sign;
  return bar;
}

/**
 * Keys and screen readers press a button without touching the overlay above it. Dialogs lie above the
 * overlay, and stay usable.
 */
function ignorePressBelow(event: MouseEvent | KeyboardEvent): void {
  if (event instanceof KeyboardEvent && !isKeyPress(event)) return;
  if (event.target instanceof Element && event.target.closest('.phone-layer')) return;
  event.preventDefault();
  event.stopPropagation();
}

/**
 * Lets the browser ask before the page is reloaded or closed: the next page shows a new order only
 * after seconds, and the user would place it again.
 */
function askBeforeLeaving(event: BeforeUnloadEvent): void {
  event.preventDefault();
  // Chromium asks without a value only since version 119.
  event.returnValue = true;
}

export function showProgress(sign: ProgressSign, text: string, mask: Mask): void {
  hideProgress();
  const isResult = sign === 'info' || sign === 'success' || sign === 'error';
  if (mask !== 'none') {
    for (const press of PRESSES) window.addEventListener(press, ignorePressBelow, true);
    // Otherwise the browser's Back button could leave the app before it says whether an order exists.
    backSubscription = BackHandler.addEventListener('hardwareBackPress', () => true);
    if (!isResult) window.addEventListener('beforeunload', askBeforeLeaving);
  }
  const box = element('div', 'phone-progress', drawSign(sign), text);
  box.setAttribute('role', 'status');
  if (!text) box.setAttribute('aria-label', 'Loading');
  shown = element('div', `phone-layer phone-layer-progress phone-mask-${mask}`, box);
  document.body.append(shown);
  if (isResult) hideProgressAfter(SIGN_DURATION_MS);
}

export function hideProgress(): void {
  clearTimeout(timer);
  for (const press of PRESSES) window.removeEventListener(press, ignorePressBelow, true);
  window.removeEventListener('beforeunload', askBeforeLeaving);
  backSubscription?.remove();
  shown?.remove();
  shown = undefined;
}

export function hideProgressAfter(milliseconds: number): void {
  clearTimeout(timer);
  timer = setTimeout(hideProgress, milliseconds);
}
