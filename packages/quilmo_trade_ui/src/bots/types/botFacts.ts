import { type BotType, ExchangeOrderType } from '@kestrelvane/trade_lib';
import type { ImageSourcePropType } from 'react-native';
import dca from '../../resource/images/dca.png';
import fsaOrder from '../../resource/images/fsa_order.png';
import gridFuture from '../../resource/images/grid_future.png';
import gridLeverageShort from '../../resource/images/grid_leverage_short.png';
import gridTrading from '../../resource/images/grid_trading.png';
import infinityGrids from '../../resource/images/infinity_grids.png';
import lendingGrid from '../../resource/images/lending_grid.png';
import leverGrid from '../../resource/images/lever_grid.png';
import reverseGrid from '../../resource/images/reverse_grid.png';
import smartTrade from '../../resource/images/smart_trade.png';
import smartTradingBuy from '../../resource/images/smart_trading_buy.png';
import smartTradingSell from '../../resource/images/smart_trading_sell.png';
import srOrder from '../../resource/images/sr_order.png';
import stopLimit from '../../resource/images/stoplimit.png';
import twap from '../../resource/images/twap.png';

/**
 * The properties that all bots of one type share. Their components are listed in `botCards` and
 * `botForms`.
 */
export interface BotFacts {
  /** Message id of the type's name. */
  nameId: string;
  icon: ImageSourcePropType;
  /**
   * The page that the button "Details" on the card opens (`list/openBotDetails`). If several types
   * share a page, its title must suit all of them.
   */
  details?: 'grid' | 'dca' | 'twap' | 'arbitrage' | 'rebalance';

  /** What the card shows beside the investment: one kind of profit, or a price. */
  summary?: 'total' | 'profit' | 'smartTrade' | 'trailingProfit' | 'price' | 'exactPrice';
  /**
   * Whether the card's investment is a single number, which the summary box must format. Other
   * types give it a finished text.
   */
  investsOneSum?: boolean;
  /**
   * Whether a running bot can't be valued without a price, because it would seem to have lost all
   * its coins.
   */
  needsPrice?: boolean;
  /**
   * The price that a stopped bot is valued at. "closing" is the `closedPrice` of the type's record,
   * or 0 if it has none. Coins that the user kept still follow the market.
   */
  priceAfterStop: 'closing' | 'market' | 'closingOrMarket' | 'none';

  /**
   * How the bot is leveraged: it trades with borrowed coins, or holds a futures position. Both can
   * be liquidated.
   */
  leverage?: 'debt' | 'position';
  /** Which questions the user answers before the bot stops. */
  stop:
    | 'spotGrid'
    | 'leveragedGrid'
    | 'byPairStatus'
    | 'keepingCoins'
    | 'smartTrade'
    | 'basket'
    | 'arbitrage'
    | 'coinMarginedArbitrage'
    | 'askedByList';
  /**
   * Whether the list asks for a confirmation before the bot stops, because the card doesn't. It
   * always does where `stop` is "askedByList".
   */
  listAsksBeforeStop?: boolean;

  /** Whether the card of a finished bot asks the user to confirm the profit or loss. */
  takesProfit?: boolean;
  /** Whether the realised profit can be withdrawn while the bot runs. */
  releasesProfit?: boolean;
  /** Whether a stopped bot can be created again. Only other apps of the operator offer this. */
  isRepeatable?: boolean;
  /**
   * Message id of the name in the offer to restart the bot, for types that the service can stop and
   * restart. Add such a type to `card/recoverOrder` and `card/retryableBot`, too, and wrap its card
   * in `RetryViewHOC`.
   */
  restartNameId?: string;
}

const grid = {
  details: 'grid',
  summary: 'total',
  investsOneSum: true,
  priceAfterStop: 'closing',
} as const;

const spotGrid = { ...grid, stop: 'spotGrid' } as const;
const borrowingGrid = { ...grid, stop: 'leveragedGrid', leverage: 'debt' } as const;

export const BOT_FACTS: Readonly<Record<BotType, BotFacts>> = {
  [ExchangeOrderType.gridV3]: {
    ...spotGrid,
    nameId: 'grid_trading_v3',
    icon: gridTrading,
    releasesProfit: true,
    isRepeatable: true,
  },
  [ExchangeOrderType.gridPro]: {
    ...spotGrid,
    nameId: 'grid_trading_pro',
    icon: gridTrading,
    releasesProfit: true,
  },
  [ExchangeOrderType.gridClassic]: { ...spotGrid, nameId: 'grid_trading', icon: gridTrading },
  [ExchangeOrderType.gridShort]: {
    ...spotGrid,
    nameId: 'bot_house_card_rg',
    icon: reverseGrid,
    releasesProfit: true,
    isRepeatable: true,
  },
  [ExchangeOrderType.gridLoan]: {
    ...borrowingGrid,
    nameId: 'bot_house_card_lending',
    icon: lendingGrid,
    isRepeatable: true,
  },
  [ExchangeOrderType.gridLeverage]: {
    ...borrowingGrid,
    nameId: 'bot_house_card_lever',
    icon: leverGrid,
    isRepeatable: true,
  },
  [ExchangeOrderType.gridLeverageShort]: {
    ...borrowingGrid,
    nameId: 'bot_house_card_lever_short',
    icon: gridLeverageShort,
  },
  [ExchangeOrderType.gridFuture]: {
    ...grid,
    nameId: 'bot_house_card_future',
    icon: gridFuture,
    stop: 'leveragedGrid',
    leverage: 'position',
  },
  [ExchangeOrderType.grid]: {
    ...grid,
    nameId: 'order_grid_1',
    icon: gridTrading,
    needsPrice: true,
    priceAfterStop: 'closingOrMarket',
    stop: 'keepingCoins',
    listAsksBeforeStop: true,
    restartNameId: 'order_grid',
  },
  [ExchangeOrderType.ig]: {
    ...grid,
    nameId: 'order_ig',
    icon: infinityGrids,
    needsPrice: true,
    priceAfterStop: 'closingOrMarket',
    stop: 'byPairStatus',
    isRepeatable: true,
  },
  [ExchangeOrderType.aip]: {
    nameId: 'order_dca',
    icon: dca,
    details: 'dca',
    summary: 'profit',
    investsOneSum: true,
    needsPrice: true,
    priceAfterStop: 'market',
    stop: 'keepingCoins',
    restartNameId: 'order_dca',
  },
  [ExchangeOrderType.twap]: {
    nameId: 'order_twap',
    icon: twap,
    details: 'twap',
    summary: 'price',
    needsPrice: true,
    priceAfterStop: 'none',
    stop: 'keepingCoins',
    restartNameId: 'order_twap',
  },
  [ExchangeOrderType.trailingStop]: {
    nameId: 'bot_house_card_trailing_sell',
    icon: smartTradingSell,
    summary: 'trailingProfit',
    investsOneSum: true,
    needsPrice: true,
    priceAfterStop: 'closing',
    stop: 'askedByList',
    takesProfit: true,
  },
  [ExchangeOrderType.trailingBuy]: {
    nameId: 'bot_house_card_trailing_buy',
    icon: smartTradingBuy,
    priceAfterStop: 'closing',
    stop: 'keepingCoins',
  },
  [ExchangeOrderType.trailingSell]: {
    nameId: 'bot_house_card_trailing_sell',
    icon: smartTradingSell,
    priceAfterStop: 'closing',
    stop: 'keepingCoins',
  },
  [ExchangeOrderType.smartTrade]: {
    nameId: 'bot_house_card_smart_trade',
    icon: smartTrade,
    summary: 'smartTrade',
    investsOneSum: true,
    needsPrice: true,
    priceAfterStop: 'closing',
    stop: 'smartTrade',
    takesProfit: true,
  },
  [ExchangeOrderType.stopLimit]: {
    nameId: 'order_stop_limit',
    icon: stopLimit,
    priceAfterStop: 'closing',
    stop: 'keepingCoins',
    listAsksBeforeStop: true,
  },
  [ExchangeOrderType.SL_Pro]: {
    nameId: 'order_stop_limit',
    icon: stopLimit,
    summary: 'exactPrice',
    investsOneSum: true,
    priceAfterStop: 'closing',
    stop: 'keepingCoins',
  },
  [ExchangeOrderType.fsa]: {
    nameId: 'arbitrage_sheet_usdt_title',
    icon: fsaOrder,
    details: 'arbitrage',
    summary: 'profit',
    investsOneSum: true,
    priceAfterStop: 'closing',
    stop: 'arbitrage',
  },
  [ExchangeOrderType.cm_fsa]: {
    nameId: 'arbitrage_sheet_usd_title',
    icon: fsaOrder,
    details: 'arbitrage',
    summary: 'profit',
    investsOneSum: true,
    needsPrice: true,
    priceAfterStop: 'closing',
    stop: 'coinMarginedArbitrage',
  },
  [ExchangeOrderType.SR]: {
    nameId: 'trading_smart_rebalance',
    icon: srOrder,
    details: 'rebalance',
    summary: 'total',
    investsOneSum: true,
    priceAfterStop: 'closing',
    stop: 'basket',
    isRepeatable: true,
  },
};

/**
 * The facts about a type that a server or the storage names; undefined for manual orders and
 * unknown types.
 */
export const botFacts = (type: string): BotFacts | undefined =>
  Object.hasOwn(BOT_FACTS, type) ? BOT_FACTS[type as BotType] : undefined;
