/*
 * Wraps two components in dynamic imports and picks the named export from each loaded module.
 */
import { lazyComponent } from '../../kit/lazyComponent';

export const SRActionSheet = lazyComponent(() =>
  import('./operations/SRActionSheet').then((sheet) => sheet.SRActionSheet),
);

export const CombineKline = lazyComponent(() =>
  import('./kline/CombineKline').then((sheet) => sheet.CombineKline),
);
