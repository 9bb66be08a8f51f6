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
/** The only page here whose route has another name: "SRMultiChooseCoinImmutablePage". */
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
/**
 * Not a page but a sheet, in which users change when a basket is rebalanced. The host app shows it
 * on its details page of baskets.
 */
export const SRRulesModify = lazyComponent(() =>
  import('./rebalance/operations/SRRulesModify').then((sheet) => sheet.SRRulesModify),
);
