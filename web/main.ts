/*
 * Prepares the page's root element, then either shows the app in a frame or starts it right here.
 */
import { loadWithRetry } from '@kestrelvane/ui_base/src/loadWithRetry';
import { needsFrame, showInFrame } from './start/frame';
import { recoverMissingParts } from './start/missingParts';
import { loadMissingSettings } from './start/missingSettings';
import { loadOwnLanguage } from './start/ownLanguage';
import { removeStartSign } from './start/startSign';

const root = document.getElementById('root');
if (!root) throw new Error('The page has no place for the app');

/** Reports each failure in the console, since it may be an error of the app. */
const loadApp = () =>
  import('./start/startPhone').catch((error) => {
    // Throws the error again after the report, because `loadWithRetry` would otherwise take the
    // failed import for a success.
    reportError(error);
    throw error;
  });

recoverMissingParts();
removeStartSign(root);

if (needsFrame()) showInFrame(root);
else {
  // The order matters: the app's code is imported last, after the settings and the language.
  loadMissingSettings()
    .then(loadOwnLanguage)
    .then(() => loadWithRetry(loadApp))
    .then(({ startPhone }) => startPhone(root));
}
