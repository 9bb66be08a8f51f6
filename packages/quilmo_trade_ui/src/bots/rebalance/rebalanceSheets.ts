import { laterPart } from '../../kit/laterPart';

/** What can be done with a running basket, loaded when it is first wanted. */
export const SRActionSheet = laterPart(() =>
  import('./operations/SRActionSheet').then((sheet) => sheet.SRActionSheet),
);

/** The question of `CombineKlineShow`. */
export const CombineKline = laterPart(() =>
  import('./kline/CombineKline').then((sheet) => sheet.CombineKline),
);
