import { needsFrame, showInFrame } from './frame';

const root = document.getElementById('root');
if (!root) throw new Error('The page has no place for the app');

if (needsFrame()) showInFrame(root);
else import('./startPhone').then(({ startPhone }) => startPhone(root));
