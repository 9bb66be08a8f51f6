import type { KVMeModule as MeModule } from 'react-native';
import { askLanguage } from './askLanguage';
import { readSaved, save } from './savedValues';

type Switch = Parameters<MeModule['applySwitch']>[0];

/**
 * Whether a stored switch is on. `public/first-paint.js` reads the night mode by the same name,
 * before the page is drawn.
 */
export const isSwitchedOn = (name: Switch) => readSaved(name) === 'true';

/** The native screens that the app has opened, for tests. */
export const openedScreens: string[] = [];

export const KVMeModule: MeModule = {
  applySwitch(name, on) {
    if (name === 'personalized_night_mode') {
      document.documentElement.dataset.theme = on ? 'dark' : 'light';
    }
    save(name, String(on));
  },
  open(screen) {
    openedScreens.push(screen);
    if (screen === 'localization_language') askLanguage();
  },
};
