import { laterPart } from '../../kit/laterPart';

/** What can be done with a running arbitrage bot, each loaded when it is first wanted. */

export const FSAAdjustDifferential = laterPart(() =>
  import('./operations/FSAAdjustDifferential').then((sheet) => sheet.FSAAdjustDifferential),
);
export const FSAOrderClose = laterPart(() =>
  import('./operations/FSAOrderClose').then((sheet) => sheet.FSAOrderClose),
);
export const FSAOrderAddPosition = laterPart(() =>
  import('./operations/FSAOrderAddPosition').then((sheet) => sheet.FSAOrderAddPosition),
);
export const FSAOrderReducePosition = laterPart(() =>
  import('./operations/FSAOrderReducePosition').then((sheet) => sheet.FSAOrderReducePosition),
);
export const FSAOrderMarginView = laterPart(() =>
  import('./operations/FSAOrderMarginView').then((view) => view.FSAOrderMarginView),
);
export const FSAOrderProfitRelease = laterPart(() =>
  import('./operations/FSAOrderProfitRelease').then((sheet) => sheet.FSAOrderProfitRelease),
);
