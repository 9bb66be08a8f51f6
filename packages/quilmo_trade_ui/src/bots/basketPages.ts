import { lazyComponent } from '../kit/lazyComponent';

/**
 * The pages that the form and the operations of baskets open. A host app that offers baskets
 * registers each page as a route of the same name. The pages that select coins draw their own
 * headers.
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
/** Registered as the route "SRMultiChooseCoinImmutablePage". */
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
/** A sheet for the details page of a basket. */
export const SRRulesModify = lazyComponent(() =>
  import('./rebalance/operations/SRRulesModify').then((sheet) => sheet.SRRulesModify),
);
