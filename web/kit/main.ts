/*
 * Starts the kit once the language has loaded.
 */
import { loadOwnLanguage } from '../start/ownLanguage';

// A static import of `startKit` would run before the language is there.
loadOwnLanguage().then(() => import('./startKit'));
