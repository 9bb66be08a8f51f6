import { lazyComponent } from '../kit/lazyComponent';

/** The parts of the app's details pages for grid bots. Each is loaded when it is first opened. */

export const GridPlacedComponent = lazyComponent(() =>
  import('./gridKit/details/placed/GridPlacedComponent').then((part) => part.GridPlacedComponent),
);
export const GridTransactionPage = lazyComponent(() =>
  import('./gridKit/details/transactions/GridTransactionPage').then(
    (part) => part.GridTransactionPage,
  ),
);
export const GridParamComponent = lazyComponent(() =>
  import('./gridKit/details/parameters/GridParamComponent').then((part) => part.GridParamComponent),
);
export const GridInterestPage = lazyComponent(() =>
  import('./gridKit/details/interest/GridInterestPage').then((part) => part.GridInterestPage),
);
export const MarginSettingView = lazyComponent(() =>
  import('./gridKit/margin/MarginSettingView').then((part) => part.MarginSettingView),
);
