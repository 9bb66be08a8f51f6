/*
 * Finds the details page for a bot and opens it with the parameters that this page expects. The
 * facts about the bot's type name the kind of page, and a table turns that kind into a route and
 * its parameters. hasBotDetails also asks whether the host app has the route; openBotDetails
 * navigates without that check, so ask hasBotDetails first.
 */
import type { ExchangeOrder, ExchangeOrderType } from '@kestrelvane/trade_lib';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { hasRoute } from '../../kit/host/hasRoute';
import { type BotFacts, botFacts } from '../types/botFacts';

interface DetailsPage {
  route: string;
  paramsOf: (order: ExchangeOrder) => object;
}

/**
 * The Record type demands an entry for each kind of details in BotFacts, so a new kind doesn't
 * compile without its page.
 */
const detailsPages: Record<NonNullable<BotFacts['details']>, DetailsPage> = {
  grid: {
    route: 'gridProDetail',
    paramsOf: (order) => ({
      base: order.base,
      quote: order.quote,
      orderId: order.id,
      orderInfo: order,
      keyId: order.key_id,
      orderType: order.orderType,
    }),
  },
  dca: { route: 'dcaOrderDetail', paramsOf: (order) => ({ exchangeOrder: order }) },
  twap: { route: 'twapOrderDetail', paramsOf: (order) => ({ exchangeOrder: order }) },
  arbitrage: { route: 'FSAOrderDetail', paramsOf: (order) => ({ orderInfo: order }) },
  rebalance: {
    route: 'SmartRebalanceDetail',
    paramsOf: ({ id, orderType }) => ({ orderId: id, orderType }),
  },
};

export const detailsRoutes = Object.values(detailsPages).map(({ route }) => route);

const pageOf = (type: ExchangeOrderType): DetailsPage | undefined => {
  const details = botFacts(type)?.details;
  return details && detailsPages[details];
};

/** Whether the host app has a details page for bots of this type. */
export const hasBotDetails = (
  navigation: NavigationProp<ParamListBase>,
  type: ExchangeOrderType,
): boolean => {
  const page = pageOf(type);
  return page !== undefined && hasRoute(navigation, page.route);
};

export const openBotDetails = (
  navigation: NavigationProp<ParamListBase>,
  order: ExchangeOrder,
): void => {
  const page = pageOf(order.orderType);
  // Does nothing for a type without a details page.
  if (page) navigation.navigate(page.route, page.paramsOf(order));
};
