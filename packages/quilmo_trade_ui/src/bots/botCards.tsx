/*
 * Maps bot types to the React components that draw their cards. A lookup in `botCards` by a bot's
 * order type gives its card; for smart trades that is `SmartTradeCard`, which makes a second
 * choice from the subtype in the bot's own record. Both tables are built once at module level, so
 * the component for a given type keeps its identity between renders and React does not remount the
 * card.
 */
import { ExchangeOrderType, SmartTradeType } from '@kestrelvane/trade_lib';
import type { ComponentType } from 'react';
import { CMFSAOrderCard } from './arbitrage/card/CMFSAOrderCard';
import { FSAOrderCard } from './arbitrage/card/FSAOrderCard';
import {
  GridLeverageOrderCard,
  GridLeverageShortOrderCard,
  GridLoanOrderCard,
} from './borrowingGrid/card/borrowingGridCards';
import type { OrderCardProps } from './card/OrderCardProps';
import { DcaOrderCardV2 } from './dca/card/DcaOrderCardV2';
import { GridFutureOrderCard } from './futureGrid/card/GridFutureOrderCard';
import {
  GridClassicOrderCard,
  GridProOrderCard,
  GridShortOrderCard,
  GridV3OrderCard,
} from './grid/card/spotGridCards';
import { IGOrderCard } from './infinityGrid/card/IGOrderCard';
import type { BotCards } from './list/BotRow';
import { GridOrderCard } from './oldGrid/card/GridOrderCard';
import { SROrderCard } from './rebalance/card/SROrderCard';
import { STOrderCard } from './smartTrade/card/STOrderCard';
import { SLProOrderCard } from './stopLimit/card/SLProOrderCard';
import { StopLimitOrderCard } from './stopLimit/card/StopLimitOrderCard';
import { TradingBuyOrderCard } from './trailing/card/TradingBuyOrderCard';
import { TradingSellOrderCard } from './trailing/card/TradingSellOrderCard';
import { TtpOrderCard } from './trailing/card/TtpOrderCard';
import { DcaOrderCardViewV2 } from './twap/card/DcaOrderCardViewV2';

/**
 * Second-level choice, by smart-trade subtype. The `Record` type makes the compiler ask for an
 * entry when a subtype is added to the enum.
 */
const smartTradeCards: Readonly<Record<SmartTradeType, ComponentType<OrderCardProps>>> = {
  [SmartTradeType.smart_trade]: STOrderCard,
  [SmartTradeType.smart_trade_buy_only]: TradingBuyOrderCard,
  [SmartTradeType.smart_trade_sell_only]: TradingSellOrderCard,
};

/** The service treats trailing buys and trailing sells as smart trades. */
const SmartTradeCard = (props: OrderCardProps) => {
  // Without `?? {}`, destructuring would throw for an order that has no smart-trade record.
  const { smartType } = props.exchangeOrder.exchangeSmartTradeOrder ?? {};
  // Two fallbacks with different jobs: the inner one covers a missing subtype, the outer one a
  // subtype at run time that the table does not contain. For example, `smart_trade_buy_only` gives
  // `TradingBuyOrderCard`, while undefined becomes `smart_trade` and gives `STOrderCard`.
  const Card = smartTradeCards[smartType ?? SmartTradeType.smart_trade] ?? STOrderCard;
  return <Card {...props} />;
};

/**
 * An entry may be undefined, as for `trailingBuy` and `trailingSell`, so a reader must handle a
 * type without a card. Bots with those subtypes get their cards through the `smartTrade` entry.
 */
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
  [ExchangeOrderType.aip]: DcaOrderCardV2,
  [ExchangeOrderType.twap]: DcaOrderCardViewV2,
  [ExchangeOrderType.trailingStop]: TtpOrderCard,
  [ExchangeOrderType.trailingBuy]: undefined,
  [ExchangeOrderType.trailingSell]: undefined,
  [ExchangeOrderType.stopLimit]: StopLimitOrderCard,
  [ExchangeOrderType.smartTrade]: SmartTradeCard,
  [ExchangeOrderType.cm_fsa]: CMFSAOrderCard,
  [ExchangeOrderType.fsa]: FSAOrderCard,
  [ExchangeOrderType.SR]: SROrderCard,
  [ExchangeOrderType.SL_Pro]: SLProOrderCard,
};
