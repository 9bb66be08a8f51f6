import { type ExchangeOrder, tryConvertOrder } from '@kestrelvane/trade_lib';
import { sentBot } from '@kestrelvane/trade_lib/src/orders/__fixtures__/botRecords';

type SentBot = Parameters<typeof sentBot>;

/** A bot as the screens get it, made of one that the service could have sent. */
export const botOf = (type: SentBot[0], data?: object, head?: object): ExchangeOrder => {
  const order = tryConvertOrder(sentBot(type, data, head));
  if (!order) throw new Error(`the ${type} can't be read`);
  return order;
};
