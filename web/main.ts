import { loadWithRetry } from '@kestrelvane/ui_base/src/loadWithRetry';
import { needsFrame, showInFrame } from './frame';
import { recoverMissingParts } from './missingParts';
import { loadMissingSettings } from './missingSettings';
import { loadOwnLanguage } from './ownLanguage';
import { removeStartSign } from './startSign';

const root = document.getElementById('root');
if (!root) throw new Error('The page has no place for the app');

/** Reports each failure in the console, since it may be an error of the app. */
const loadApp = () =>
  import('./startPhone').catch((error) => {
    reportError(error);
    throw error;
  });

recoverMissingParts();
removeStartSign(root);

if (needsFrame()) showInFrame(root);
else {
  loadMissingSettings()
    .then(loadOwnLanguage)
    .then(() => loadWithRetry(loadApp))
    .then(({ startPhone }) => startPhone(root));
}
