import { lazyComponent } from '../../kit/lazyComponent';

/** The menu of actions for a running basket, loaded when it is first shown. */
export const SRActionSheet = lazyComponent(() =>
  import('./operations/SRActionSheet').then((sheet) => sheet.SRActionSheet),
);

/** The sheet for choosing two coins for one chart, loaded when it is first shown. */
export const CombineKline = lazyComponent(() =>
  import('./kline/CombineKline').then((sheet) => sheet.CombineKline),
);
