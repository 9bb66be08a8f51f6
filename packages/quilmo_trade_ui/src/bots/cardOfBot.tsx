/*
 * Maps the type of an order to the component that draws its card. Callers receive the component
 * itself, not an element, and must handle undefined for a type without an entry. Seven kinds of
 * grid bots have cards of their own; the other types in the table share `ComingBotCard`, three of
 * them wrapped by `RetryViewHOC`.
 */
import { type ExchangeOrder, ExchangeOrderType } from '@kestrelvane/trade_lib';
import type { ComponentType } from 'react';
import { ComingBotCard } from './ComingBotCard';
import type { OrderCardProps } from './card/OrderCardProps';
import { RetryViewHOC } from './card/RetryViewHOC';
import { GridClassicOrderCard } from './grid/card/GridClassicOrderCard';
import {
  GridLeverageOrderCard,
  GridLeverageShortOrderCard,
  GridLoanOrderCard,
  GridProOrderCard,
  GridShortOrderCard,
  GridV3OrderCard,
} from './grid/card/gridFamilyCards';

type BotCard = ComponentType<OrderCardProps>;

/**
 * Wrapped once, when the module loads, so that the component type stays the same. A new type on
 * each render would make React unmount the card and lose its state.
 */
const RetryableComingCard = RetryViewHOC(ComingBotCard);

const cards: Partial<Record<ExchangeOrderType, BotCard>> = {
  [ExchangeOrderType.gridClassic]: GridClassicOrderCard,
  [ExchangeOrderType.gridPro]: GridProOrderCard,
  [ExchangeOrderType.gridV3]: GridV3OrderCard,
  [ExchangeOrderType.gridShort]: GridShortOrderCard,
  [ExchangeOrderType.gridLoan]: GridLoanOrderCard,
  [ExchangeOrderType.gridLeverage]: GridLeverageOrderCard,
  [ExchangeOrderType.gridLeverageShort]: GridLeverageShortOrderCard,
  [ExchangeOrderType.gridFuture]: ComingBotCard,
  [ExchangeOrderType.ig]: ComingBotCard,
  [ExchangeOrderType.grid]: RetryableComingCard,
  [ExchangeOrderType.aip]: RetryableComingCard,
  [ExchangeOrderType.twap]: RetryableComingCard,
  [ExchangeOrderType.trailingStop]: ComingBotCard,
  [ExchangeOrderType.stopLimit]: ComingBotCard,
  [ExchangeOrderType.smartTrade]: ComingBotCard,
  [ExchangeOrderType.cm_fsa]: ComingBotCard,
  [ExchangeOrderType.fsa]: ComingBotCard,
  [ExchangeOrderType.SR]: ComingBotCard,
  [ExchangeOrderType.SL_Pro]: ComingBotCard,
};

/** Manual orders have no card. */
export const cardOfBot = ({ orderType }: ExchangeOrder): BotCard | undefined => cards[orderType];
