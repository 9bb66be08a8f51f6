/*
 * Builds the menu of bot types that can be created on an exchange. `getBotMenuConfig` looks up
 * what the exchange supports, filters the fixed row tables by it and turns their message ids into
 * texts with the caller's `str`. A futures market offers the futures grid at most; a spot market
 * gets its newest grid as a large card, and three lists of other types. `getBotMenuItem` finds an
 * entry of such a menu by its type.
 */
import { ExchangeOrderType, MARKET_ORDER_SUPPORT_DESC } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import type { ImageSourcePropType } from 'react-native';
import gridRobot from '../../../images/icon/grid_cute_bot.png';
import gridRobotDark from '../../../images/icon/grid_cute_bot_dark.png';
import igIcon from '../../../images/trade/ig_icon.png';
import leverageIcon from '../../../images/trade/leverage_icon.png';
import loanIcon from '../../../images/trade/load_grid_icon.png';
import reverseIcon from '../../../images/trade/reverse_grid_icon.png';
import reverseLeverageIcon from '../../../images/trade/reverse_leverage_grid_icon.png';
import smartTradeIcon from '../../../images/trade/smart_trading_icon.png';
import dcaIcon from '../../../images/trade/time_invest_icon.png';
import stopLimitIcon from '../../../images/trade/tp_icon.png';
import trailingBuyIcon from '../../../images/trade/trailing_buy_icon.png';
import trailingSellIcon from '../../../images/trade/trailing_sell_icon.png';
import twapIcon from '../../../images/trade/twap_icon.png';
import { newestGridOf } from '../../../markets/newestGridOf';
import type { MessageId } from '../../../messages/Translation';

/** A bot type that the user can create, with its texts in the user's language. */
export interface BotMenuItem {
  icon: ImageSourcePropType;
  title: string;
  orderType: ExchangeOrderType;
  /**
   * The address is itself looked up as a message, so it can differ between languages.
   */
  tutorialUrl: string;
  /** A second title, which only large cards show. */
  subTitle?: string;
  /** Short labels, which only large cards show. */
  tags?: string[];
}

export interface BotMenuConfig {
  /** The bot types that the menu shows as large cards. */
  mainBots: BotMenuItem[];
  gridBots: BotMenuItem[];
  trailingBots: BotMenuItem[];
  otherBots: BotMenuItem[];
}

/**
 * Holds message ids, not texts: the tables are created once, when the module loads, while the
 * texts depend on the `str` of each call.
 */
type MenuRow = readonly [
  orderType: ExchangeOrderType,
  icon: ImageSourcePropType,
  title: MessageId,
  tutorial: MessageId,
];

const {
  gridFuture,
  ig,
  gridLeverage,
  gridLoan,
  gridShort,
  gridLeverageShort,
  smartTrade,
  trailingSell,
  trailingBuy,
  trailingStop,
  aip,
  twap,
  stopLimit,
} = ExchangeOrderType;

/**
 * `as const` keeps each order type as a literal, from which `OfferedBotType` is derived.
 * Annotating the table as `MenuRow[]` instead would widen that union to all of
 * `ExchangeOrderType`. The order of the rows is the order in the menu.
 */
const gridRows = [
  [ig, igIcon, 'bot_house_card_ig', 'bot_tutorial_ig'],
  [gridLeverage, leverageIcon, 'grid_leverage', 'bot_tutorial_leverage_grid'],
  [gridLoan, loanIcon, 'grid_loan', 'bot_tutorial_margin_grid'],
  [gridShort, reverseIcon, 'grid_short', 'bot_tutorial_reverse_grid'],
  [
    gridLeverageShort,
    reverseLeverageIcon,
    'bot_house_card_lever_short',
    'bot_tutorial_leverage_grid',
  ],
] as const satisfies readonly MenuRow[];

/**
 * `trailingStop` has the icon and texts of `trailingSell`, so only `orderType` tells their entries
 * apart.
 */
const trailingRows = [
  [smartTrade, smartTradeIcon, 'bot_house_card_smart_trade', 'bot_tutorial_smart_trade'],
  [trailingSell, trailingSellIcon, 'bot_house_card_trailing_sell', 'bot_tutorial_trailing_sell'],
  [trailingBuy, trailingBuyIcon, 'bot_house_card_trailing_buy', 'bot_tutorial_trailing_sell'],
  [trailingStop, trailingSellIcon, 'bot_house_card_trailing_sell', 'bot_tutorial_trailing_sell'],
] as const satisfies readonly MenuRow[];

const otherRows = [
  [aip, dcaIcon, 'bot_house_card_aip', 'bot_tutorial_dca'],
  [twap, twapIcon, 'bot_house_card_twap', 'bot_tutorial_twap'],
  [stopLimit, stopLimitIcon, 'bot_house_card_stop_limit', 'bot_tutorial_stop_limit'],
] as const satisfies readonly MenuRow[];

/** All bot types that a menu can offer. Each needs a form in `creationForms`. */
export type OfferedBotType =
  | (typeof gridRows | typeof trailingRows | typeof otherRows)[number][0]
  | NonNullable<ReturnType<typeof newestGridOf>>
  | typeof gridFuture;

/**
 * This object and its lists are shared between calls, and futures menus reuse the lists too.
 * Callers must not change a menu in place: a pushed item would turn up in later menus.
 */
const emptyMenu: BotMenuConfig = { mainBots: [], gridBots: [], trailingBots: [], otherBots: [] };

/** Returns the bot types that an exchange supports on its spot or futures market. */
export function getBotMenuConfig(
  str: Str,
  isDark: boolean,
  exchange?: string,
  isFuture = false,
): BotMenuConfig {
  const support = exchange ? MARKET_ORDER_SUPPORT_DESC[exchange]?.support : undefined;
  if (!support) return emptyMenu;

  // Makes a large card. Unlike the entries from `offered`, it has a second title and its icon
  // follows the dark theme.
  const mainItem = (
    orderType: ExchangeOrderType,
    title: string,
    tutorial: string,
    tags?: string[],
  ): BotMenuItem => ({
    icon: isDark ? gridRobotDark : gridRobot,
    title: str(title),
    subTitle: str('bot_house_card_grid_describe'),
    tags,
    orderType,
    tutorialUrl: str(tutorial),
  });

  // The support list covers both markets, so `isFuture` decides which of its types count: BINANCE
  // offers `grid` on spot, but only `future_grid` here.
  if (isFuture) {
    const title = 'bot_house_card_grid_future';
    const mainBots = support.includes(gridFuture)
      ? [mainItem(gridFuture, title, 'bot_tutorial_future_grid')]
      : [];
    return { ...emptyMenu, mainBots };
  }

  const offered = (rows: readonly MenuRow[]): BotMenuItem[] =>
    rows
      .filter(([orderType]) => support.includes(orderType))
      .map(([orderType, icon, title, tutorial]) => ({
        icon,
        title: str(title),
        orderType,
        tutorialUrl: str(tutorial),
      }));

  // Only one grid becomes a large card: QUILMOV2 gets `grid_v3` and not the older `grid_pro`.
  // Without a grid type, `mainBots` stays empty.
  const gridType = newestGridOf(support);
  const tags = [str('market_label2'), str('market_label1')];
  return {
    mainBots: gridType ? [mainItem(gridType, 'grid_bot', 'bot_tutorial_grid', tags)] : [],
    gridBots: offered(gridRows),
    trailingBots: offered(trailingRows),
    otherBots: offered(otherRows),
  };
}

/**
 * The first match wins, with the large cards searched first. Without an `orderType` the result is
 * undefined, as every item has a type.
 */
export const getBotMenuItem = (
  { mainBots, gridBots, trailingBots, otherBots }: BotMenuConfig,
  orderType?: ExchangeOrderType,
): BotMenuItem | undefined =>
  [...mainBots, ...gridBots, ...trailingBots, ...otherBots].find(
    (item) => item.orderType === orderType,
  );
