import { lazyComponent } from '../kit/lazyComponent';

/**
 * The pages that the form and the operations of baskets lead to, for a host app that offers them. It
 * registers each as a route of the same name; those that pick coins draw their own headers.
 */

export const SRDoubleChooseCoin = lazyComponent(() =>
  import('./rebalance/choose/SRDoubleChooseCoin').then((page) => page.SRDoubleChooseCoin),
);
export const SRMultiChooseCoin = lazyComponent(() =>
  import('./rebalance/choose/SRMultiChooseCoin').then((page) => page.SRMultiChooseCoin),
);
export const SRMutilChoosePickCoinsPage = lazyComponent(() =>
  import('./rebalance/choose/SRMutilChoosePickCoinsPage').then(
    (page) => page.SRMutilChoosePickCoinsPage,
  ),
);
export const SRMultiChooseCoinIndexPage = lazyComponent(() =>
  import('./rebalance/choose/SRMultiChooseCoinIndexPage').then(
    (page) => page.SRMultiChooseCoinIndexPage,
  ),
);
/** Of the route "SRMultiChooseCoinImmutablePage". */
export const SRMultiChooseCoinImmutable = lazyComponent(() =>
  import('./rebalance/choose/SRMultiChooseCoinImmutable').then(
    (page) => page.SRMultiChooseCoinImmutable,
  ),
);
export const SRTriggerPriceSetting = lazyComponent(() =>
  import('./rebalance/form/SRTriggerPriceSetting').then((page) => page.SRTriggerPriceSetting),
);
export const SRChangeCoinsPage = lazyComponent(() =>
  import('./rebalance/operations/SRChangeCoinsPage').then((page) => page.SRChangeCoinsPage),
);
/** A sheet, for the page of a basket. */
export const SRRulesModify = lazyComponent(() =>
  import('./rebalance/operations/SRRulesModify').then((sheet) => sheet.SRRulesModify),
);
