import { laterPart } from '../kit/laterPart';

/**
 * The pages that the form and the operations of baskets lead to, for a host app that offers them. It
 * registers each as a route of the same name; those that pick coins draw their own headers.
 */

export const SRDoubleChooseCoin = laterPart(() =>
  import('./rebalance/choose/SRDoubleChooseCoin').then((page) => page.SRDoubleChooseCoin),
);
export const SRMultiChooseCoin = laterPart(() =>
  import('./rebalance/choose/SRMultiChooseCoin').then((page) => page.SRMultiChooseCoin),
);
export const SRMutilChoosePickCoinsPage = laterPart(() =>
  import('./rebalance/choose/SRMutilChoosePickCoinsPage').then(
    (page) => page.SRMutilChoosePickCoinsPage,
  ),
);
export const SRMultiChooseCoinIndexPage = laterPart(() =>
  import('./rebalance/choose/SRMultiChooseCoinIndexPage').then(
    (page) => page.SRMultiChooseCoinIndexPage,
  ),
);
/** Of the route "SRMultiChooseCoinImmutablePage". */
export const SRMultiChooseCoinImmutable = laterPart(() =>
  import('./rebalance/choose/SRMultiChooseCoinImmutable').then(
    (page) => page.SRMultiChooseCoinImmutable,
  ),
);
export const SRTriggerPriceSetting = laterPart(() =>
  import('./rebalance/form/SRTriggerPriceSetting').then((page) => page.SRTriggerPriceSetting),
);
export const SRChangeCoinsPage = laterPart(() =>
  import('./rebalance/operations/SRChangeCoinsPage').then((page) => page.SRChangeCoinsPage),
);
/** A sheet, for the page of a basket. */
export const SRRulesModify = laterPart(() =>
  import('./rebalance/operations/SRRulesModify').then((sheet) => sheet.SRRulesModify),
);
