import {
  exactFigure,
  fractionAsPercent,
  planClosedAt,
  TradeConfig,
} from '@kestrelvane/quilmo_trade_ui';
import {
  decimalText,
  type ExchangeOrder,
  ExchangeOrderStatus,
  ExchangeOrderType,
  fractionOf,
  type GridOrderType,
  getGridInnerOrder,
  NumberCommonUtils,
  SafeDecimal,
  SmartTradeType,
  trailingStopInvestment,
  unsignedPercent,
} from '@kestrelvane/trade_lib';
import { DateFormatter, type Str } from '@kestrelvane/ui_base';
import type { UnsharedOrderType } from '../device/shareKinds';

/** The main values on the shared picture of a bot. */
interface Headline {
  percent: number;
  /** The number of the bot's trades; 0 for bot types without a count. */
  count: number;
}

function trailingHeadline(order: ExchangeOrder): Headline {
  const bot = order.exchangeTrailingStopLimitOrder;
  if (!bot) return { percent: 0, count: 1 };
  const fraction = fractionOf(bot.trailing_stop_profit, trailingStopInvestment(bot));
  return { percent: fraction.mul(100).toNumber(), count: 1 };
}

function planHeadline(order: ExchangeOrder): Headline {
  const { profit = 0, investment = 0, traded_count = 0 } = order.exchangeAIPOrder ?? {};
  const shown = NumberCommonUtils.toNormalPrice(exactFigure(profit));
  const percent = fractionOf(shown, investment).mul(100);
  return {
    percent: NumberCommonUtils.formatterDecimal(percent, 2).toNumber(),
    count: traded_count,
  };
}

function figuresOf(order: ExchangeOrder): Headline {
  const { smartTrade, fsa, cm_fsa, SR, aip, trailingStop } = ExchangeOrderType;
  switch (order.orderType) {
    case smartTrade:
      return { percent: order.exchangeSmartTradeOrder?.profitPercent ?? 0, count: 0 };
    case fsa:
      return { percent: order.exchangeFSAOrder?.annualizedReturn_7days ?? 0, count: 0 };
    case cm_fsa:
      return { percent: order.exchangeCMFSAOrder?.annualizedReturn_7days ?? 0, count: 0 };
    case SR: {
      const { totalProfitPercent = 0, rebalanceRecordCount = 0 } = order.exchangeSROrder ?? {};
      return { percent: totalProfitPercent, count: rebalanceRecordCount };
    }
    case aip:
      return planHeadline(order);
    case trailingStop:
      return trailingHeadline(order);
    default: {
      // A type error here means that a new bot type can be shared, but has no case above.
      order.orderType satisfies GridOrderType | 'grid' | 'ig' | UnsharedOrderType;
      const bot = getGridInnerOrder(order) ?? order.exchangeGridOrder ?? order.exchangeIGOrder;
      return { percent: bot?.totalProfitPercent ?? 0, count: bot?.trx_history ?? 0 };
    }
  }
}

/**
 * Returns the main values for a bot's picture, as the list of bots shows them. The profit is the
 * one in `order`: callers must update it to the latest price first.
 */
export function headlineOf(order: ExchangeOrder): Headline {
  const { percent, count } = figuresOf(order);
  return { percent: exactFigure(percent).toNumber(), count };
}

const MAX_COIN_NAMES = 3;

/** Returns the coin that the bot trades, or the first coins of its basket: "BTC/ETH/SOL...". */
export function coinList({ baseDisplay, exchangeSROrder }: ExchangeOrder): string {
  const basket = exchangeSROrder?.coins.filter(({ isDeleted }) => !isDeleted);
  if (!basket?.length) return baseDisplay;
  const names = basket.slice(0, MAX_COIN_NAMES).map((coin) => coin.baseDisplay);
  return names.join('/') + (basket.length > MAX_COIN_NAMES ? '...' : '');
}

/** Returns when the bot's trigger price was reached; undefined for bots that started at once. */
const triggerTimeOf = (order: ExchangeOrder): number | undefined =>
  getGridInnerOrder(order)?.triggerTime || undefined;

/** Returns when the bot was closed. The record of a DCA bot has no `closeTimestamp`. */
const closeTimeOf = (order: ExchangeOrder): number | undefined =>
  order.exchangeAIPOrder ? planClosedAt(order) : order.closeTimestamp;

/** Returns how long the bot has run: "3d 05h" or "05h 07m". */
export function runningTime(order: ExchangeOrder, str: Str): string {
  const { state, timestamp, orderType } = order;
  const closedAt = closeTimeOf(order);
  const isClosed = state !== ExchangeOrderStatus.submitted && closedAt;
  // The running time of V3 grids starts at their creation, not at their trigger.
  const trigger = orderType === ExchangeOrderType.gridV3 ? undefined : triggerTimeOf(order);
  const { day, hour, minute } = DateFormatter.getFormatTimeLasting(
    (isClosed ? closedAt : Date.now()) - (trigger ?? timestamp),
  );
  const hours = NumberCommonUtils.complementDigit(hour, 2) + str('grid_order_lasting_hour');
  if (day > 0) return `${day}${str('grid_order_lasting_day')} ${hours}`;
  const minutes = NumberCommonUtils.complementDigit(minute, 2);
  return `${hours} ${minutes}${str('grid_order_lasting_minute')}`;
}

interface ShareCell {
  label: string;
  value: string;
  isWide?: boolean;
}

const NOTHING = '--';
const DEFAULT_DECIMALS = 4;

interface SharePrices {
  /** The latest price of the pair; undefined until the first price arrives. */
  live: number | undefined;
  /** The number of decimals of the pair's prices. */
  precision: number | undefined;
}

/**
 * Returns a label with the name of a coin in brackets. The zero-width space lets a long label wrap
 * before the coin, not inside its name.
 */
const labelWithCoin = (label: string, coin: string): string => `${label}\u200B(${coin})`;

function smartTradeCells(order: ExchangeOrder, str: Str, prices: SharePrices): ShareCell[] {
  const trade = order.exchangeSmartTradeOrder;
  if (!trade) return [];
  const { toFix, toNormalPrice } = NumberCommonUtils;
  const decimals = prices.precision || DEFAULT_DECIMALS;

  const price = () => {
    const shownPrice = order.isRunning ? prices.live || trade.latestPrice : trade.sellPrice;
    return shownPrice ? toFix(shownPrice, decimals) : NOTHING;
  };
  const buyPrice = () => {
    const { buy, buyAmountFilled, buyCost } = trade;
    if (buy) return decimalText(buy);
    if (!buyAmountFilled || buyCost === undefined) return '0';
    return toFix(new SafeDecimal(buyCost).div(buyAmountFilled), decimals);
  };
  const sellPriceLabel = 'smart_trade_average_selling_price';
  const trailing = {
    label: str('trailing_stop_limit_order_trailing_percent'),
    value: `-${fractionAsPercent(trade.trailingPercentage)}`,
  };

  switch (trade.smartType) {
    case SmartTradeType.smart_trade:
      return [
        { label: str('grid_placed_buy_price'), value: buyPrice() },
        { label: str(order.isRunning ? 'grid_current_price' : sellPriceLabel), value: price() },
        trailing,
      ];
    case SmartTradeType.smart_trade_buy_only:
      return [
        {
          label: labelWithCoin(str('trade_cost_quantity'), order.quote),
          value: toNormalPrice(trade.amount),
        },
        {
          label: labelWithCoin(str('trade_trading_buy_extra_buyIn'), order.baseDisplay),
          value: toNormalPrice(trade.profit),
        },
        {
          label: str('trade_max_rebound'),
          value: `+${fractionAsPercent(trade.trailingBuyPercent)}`,
        },
      ];
    case SmartTradeType.smart_trade_sell_only:
      return [
        { label: str('trade_trigger_price'), value: decimalText(trade.trigger) },
        { label: str(sellPriceLabel), value: price() },
        trailing,
      ];
    default:
      return [];
  }
}

/** Returns the labelled values that the picture shows below the profit. */
export function shareCells(order: ExchangeOrder, str: Str, prices: SharePrices): ShareCell[] {
  const { smartTrade, fsa, cm_fsa, SR } = ExchangeOrderType;
  const { percent, count } = headlineOf(order);
  const time = {
    label: str('grid_share_during_time_label'),
    value: runningTime(order, str),
    isWide: true,
  };
  const countText = count ? String(count) : NOTHING;
  const yearBack = (annualReturn = 0) => ({
    label: str('fsa_history_year_back'),
    value: unsignedPercent(exactFigure(annualReturn)),
  });

  switch (order.orderType) {
    case smartTrade:
      return smartTradeCells(order, str, prices);
    case fsa:
      return [
        { label: str('grid_share_fsa_pair'), value: order.baseDisplay },
        time,
        yearBack(order.exchangeFSAOrder?.annualizedReturn_30days),
      ];
    case cm_fsa:
      return [time, yearBack(order.exchangeCMFSAOrder?.annualizedReturn_30days)];
    case SR:
      return [time, { label: str('grid_share_sr_rebalance_count'), value: countText }];
    default: {
      const annual = TradeConfig.annualizedHandle(
        order.isRunning,
        percent,
        order.timestamp,
        closeTimeOf(order) || 0,
        triggerTimeOf(order),
      );
      return [
        { label: str('grid_pro_annualized_share'), value: annual },
        time,
        { label: str('chart_daily_tsx'), value: countText },
      ];
    }
  }
}
