import { lazyComponent } from '../../kit/lazyComponent';

/** The sheets that move money, loaded when they are first opened. */

export const GridProfitReleaseWrap = lazyComponent(() =>
  import('./release/GridProfitReleaseWrap').then((sheet) => sheet.GridProfitReleaseWrap),
);
