import { needsFrame, showInFrame } from './frame';
import { loadOwnLanguage } from './ownLanguage';

const root = document.getElementById('root');
if (!root) throw new Error('The page has no place for the app');

if (needsFrame()) showInFrame(root);
else {
  loadOwnLanguage()
    .then(() => import('./startPhone'))
    .then(({ startPhone }) => startPhone(root));
}
