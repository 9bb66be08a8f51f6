import {
  SRChangeCoinsPage,
  SRDoubleChooseCoin,
  SRMultiChooseCoin,
  SRMultiChooseCoinImmutable,
  SRMultiChooseCoinIndexPage,
  SRMutilChoosePickCoinsPage,
  SRTriggerPriceSetting,
} from '@kestrelvane/quilmo_trade_ui';

/**
 * The routes that an app must register if it embeds the forms and cards of baskets. Pages with a
 * title get the app's header.
 */
export const basketRoutes = [
  { name: 'SRDoubleChooseCoin', component: SRDoubleChooseCoin },
  { name: 'SRMultiChooseCoin', component: SRMultiChooseCoin },
  { name: 'SRMutilChoosePickCoinsPage', component: SRMutilChoosePickCoinsPage },
  {
    name: 'SRMultiChooseCoinIndexPage',
    component: SRMultiChooseCoinIndexPage,
    title: 'sr_choose_an_index',
  },
  {
    name: 'SRMultiChooseCoinImmutablePage',
    component: SRMultiChooseCoinImmutable,
    title: 'choose',
  },
  { name: 'SRTriggerPriceSetting', component: SRTriggerPriceSetting, title: 'order_trigger_price' },
  { name: 'SRChangeCoinsPage', component: SRChangeCoinsPage, title: 'sr_order_coins_change' },
] as const;
