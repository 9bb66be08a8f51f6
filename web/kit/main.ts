import { loadOwnLanguage } from '../ownLanguage';

loadOwnLanguage().then(() => import('./startKit'));
