import { ExchangeOrderType } from '@kestrelvane/trade_lib';
import {
  GridLeverageOrderCard,
  GridLeverageShortOrderCard,
  GridLoanOrderCard,
} from './borrowingGrid/card/borrowingGridCards';
import { ComingBotCard } from './ComingBotCard';
import { RetryViewHOC } from './card/RetryViewHOC';
import { GridFutureOrderCard } from './futureGrid/card/GridFutureOrderCard';
import { GridClassicOrderCard } from './grid/card/GridClassicOrderCard';
import { GridProOrderCard, GridShortOrderCard, GridV3OrderCard } from './grid/card/spotGridCards';
import { IGOrderCard } from './infinityGrid/card/IGOrderCard';
import type { BotCards } from './list/BotRow';
import { GridOrderCard } from './oldGrid/card/GridOrderCard';

const RetryableComingCard = RetryViewHOC(ComingBotCard);

/** The card of each bot type, which the list draws. */
export const botCards: BotCards = {
  [ExchangeOrderType.gridClassic]: GridClassicOrderCard,
  [ExchangeOrderType.gridPro]: GridProOrderCard,
  [ExchangeOrderType.gridV3]: GridV3OrderCard,
  [ExchangeOrderType.gridShort]: GridShortOrderCard,
  [ExchangeOrderType.gridLoan]: GridLoanOrderCard,
  [ExchangeOrderType.gridLeverage]: GridLeverageOrderCard,
  [ExchangeOrderType.gridLeverageShort]: GridLeverageShortOrderCard,
  [ExchangeOrderType.gridFuture]: GridFutureOrderCard,
  [ExchangeOrderType.ig]: IGOrderCard,
  [ExchangeOrderType.grid]: GridOrderCard,
  [ExchangeOrderType.aip]: RetryableComingCard,
  [ExchangeOrderType.twap]: RetryableComingCard,
  [ExchangeOrderType.trailingStop]: ComingBotCard,
  [ExchangeOrderType.trailingBuy]: undefined,
  [ExchangeOrderType.trailingSell]: undefined,
  [ExchangeOrderType.stopLimit]: ComingBotCard,
  [ExchangeOrderType.smartTrade]: ComingBotCard,
  [ExchangeOrderType.cm_fsa]: ComingBotCard,
  [ExchangeOrderType.fsa]: ComingBotCard,
  [ExchangeOrderType.SR]: ComingBotCard,
  [ExchangeOrderType.SL_Pro]: ComingBotCard,
};
