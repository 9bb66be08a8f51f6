import { loadWithRetry } from '@kestrelvane/ui_base';
import { type ComponentType, lazy } from 'react';
import { showToast } from '../device/nativeHelpers';
import i18n from '../messages/I18nWrapper';

const showNetworkError = () => showToast(i18n.strings('network_error_retry_later'));

/** A screen that is loaded when it is first opened. The user can always go back meanwhile. */
export const lazyScreen = (load: () => Promise<{ default: ComponentType }>): ComponentType =>
  lazy(() => loadWithRetry(load, showNetworkError));
