import { laterPart } from '../kit/laterPart';

/** What the app's detail pages of grid bots show, each loaded when it is first opened. */

export const GridPlacedComponent = laterPart(() =>
  import('./gridKit/details/placed/GridPlacedComponent').then((part) => part.GridPlacedComponent),
);
export const GridTransactionPage = laterPart(() =>
  import('./gridKit/details/transactions/GridTransactionPage').then(
    (part) => part.GridTransactionPage,
  ),
);
export const GridParamComponent = laterPart(() =>
  import('./gridKit/details/parameters/GridParamComponent').then((part) => part.GridParamComponent),
);
export const GridInterestPage = laterPart(() =>
  import('./gridKit/details/interest/GridInterestPage').then((part) => part.GridInterestPage),
);
export const MarginSettingView = laterPart(() =>
  import('./gridKit/margin/MarginSettingView').then((part) => part.MarginSettingView),
);
