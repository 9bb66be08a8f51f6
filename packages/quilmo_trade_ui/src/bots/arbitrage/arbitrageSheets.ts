/*
 * Wraps six operation views in lazyComponent, each with its own dynamic import, so importing a
 * name from here doesn't load the operation's module. Each loader resolves to the named component
 * itself, not to the module object, so a renamed export must be changed in its loader too.
 */
import { lazyComponent } from '../../kit/lazyComponent';

/** The views that change a running arbitrage bot. Each is loaded when it is first shown. */

export const FSAAdjustDifferential = lazyComponent(() =>
  import('./operations/FSAAdjustDifferential').then((sheet) => sheet.FSAAdjustDifferential),
);
export const FSAOrderClose = lazyComponent(() =>
  import('./operations/FSAOrderClose').then((sheet) => sheet.FSAOrderClose),
);
export const FSAOrderAddPosition = lazyComponent(() =>
  import('./operations/FSAOrderAddPosition').then((sheet) => sheet.FSAOrderAddPosition),
);
export const FSAOrderReducePosition = lazyComponent(() =>
  import('./operations/FSAOrderReducePosition').then((sheet) => sheet.FSAOrderReducePosition),
);
export const FSAOrderMarginView = lazyComponent(() =>
  import('./operations/FSAOrderMarginView').then((view) => view.FSAOrderMarginView),
);
export const FSAOrderProfitRelease = lazyComponent(() =>
  import('./operations/FSAOrderProfitRelease').then((sheet) => sheet.FSAOrderProfitRelease),
);
