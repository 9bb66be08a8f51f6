import { type ComponentType, lazy } from 'react';
import { showToast } from '../device/nativeHelpers';
import i18n from '../messages/I18nWrapper';

type ScreenModule = { default: ComponentType };

const LONGEST_WAIT = 10;

/** A browser loads a screen's script when it is first opened, and may have no connection then. */
async function loadPatiently(load: () => Promise<ScreenModule>): Promise<ScreenModule> {
  for (let tries = 1; ; tries += 1) {
    try {
      return await load();
    } catch {
      if (tries === 1) showToast(i18n.strings('network_error_retry_later'));
      await new Promise<void>((done) => {
        setTimeout(done, Math.min(tries, LONGEST_WAIT) * 1000);
      });
    }
  }
}

/** A screen that is loaded when it is first opened. The user can always go back meanwhile. */
export const laterScreen = (load: () => Promise<ScreenModule>): ComponentType =>
  lazy(() => loadPatiently(load));
