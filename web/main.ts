import { needsFrame, showInFrame } from './frame';
import { loadOwnLanguage } from './ownLanguage';
import { reloadWhenReplaced } from './replacedVersion';

const root = document.getElementById('root');
if (!root) throw new Error('The page has no place for the app');

reloadWhenReplaced();

if (needsFrame()) showInFrame(root);
else {
  loadOwnLanguage()
    .then(() => import('./startPhone'))
    .then(({ startPhone }) => startPhone(root));
}
