import { findUndecidedPress } from '@kestrelvane/quilmo_trade_ui/src/kit/presses/repeatPause';
import axios from 'axios';
import { refusalCode } from '../services/core/reply';
import { DescribingHeader } from '../services/core/requestChecks';

/** The name of the control that the user has pressed last, unless it decides something. */
function nameOfUndecidedPress(): string | undefined {
  const control = findUndecidedPress();
  // Tests of the services alone have no elements.
  if (!control || !(control instanceof Element)) return undefined;
  // Enter sends the form of a text field, and the native part's own dialogs only ask what to do.
  if (control.matches('input, textarea') || control.closest('.phone-layer')) return undefined;
  return control.ariaLabel || control.textContent || control.outerHTML;
}

/**
 * Tells the local services which requests the app may repeat after a failure, and what the user has
 * pressed before. Reports the faults that they find in these, so that browser tests fail.
 */
export function describeRequests(): void {
  axios.interceptors.request.use((request) => {
    if (request.mayBeSentTwice) request.headers.set(DescribingHeader.mayBeSentTwice, 'yes');
    const press = nameOfUndecidedPress();
    if (press) request.headers.set(DescribingHeader.undecidedPress, encodeURIComponent(press));
    return request;
  });
  axios.interceptors.response.use((response) => {
    const { code, message } = Object(response.data);
    // Node lacks the function: there, the refused request makes the test fail.
    if (code === refusalCode.appFault) globalThis.reportError?.(new Error(message));
    return response;
  });
}
