import { preloadableComponent } from '@kestrelvane/ui_base';
import type { ComponentType } from 'react';
import { showToast } from '../device/nativeHelpers';
import i18n from '../messages/I18nWrapper';

const showNetworkError = () => showToast(i18n.strings('network_error_retry_later'));

/**
 * Creates a screen whose code is loaded when the screen is first opened. While it loads, the user
 * can go back.
 */
export const lazyScreen = (load: () => Promise<{ default: ComponentType }>) =>
  preloadableComponent(load, showNetworkError);
