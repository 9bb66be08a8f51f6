import { laterPart } from '../../kit/laterPart';

/** The sheets that move money, loaded when they are first opened. */

export const GridProfitReleaseWrap = laterPart(() =>
  import('./release/GridProfitReleaseWrap').then((sheet) => sheet.GridProfitReleaseWrap),
);
