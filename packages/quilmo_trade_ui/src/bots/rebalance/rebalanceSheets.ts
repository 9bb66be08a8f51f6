import { lazyComponent } from '../../kit/lazyComponent';

/** What can be done with a running basket, loaded when it is first wanted. */
export const SRActionSheet = lazyComponent(() =>
  import('./operations/SRActionSheet').then((sheet) => sheet.SRActionSheet),
);

/** The question of `CombineKlineShow`. */
export const CombineKline = lazyComponent(() =>
  import('./kline/CombineKline').then((sheet) => sheet.CombineKline),
);
