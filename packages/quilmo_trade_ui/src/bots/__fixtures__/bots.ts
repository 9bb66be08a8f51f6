import { type ExchangeOrder, tryConvertOrder } from '@kestrelvane/trade_lib';
import { botRecordFixture } from '@kestrelvane/trade_lib/src/orders/__fixtures__/botRecords';

type SentBot = Parameters<typeof botRecordFixture>;

/**
 * Creates a bot for tests, converted from a record like those of the service. `data` and `head`
 * replace some fields of that record.
 */
export const botOf = (type: SentBot[0], data?: object, head?: object): ExchangeOrder => {
  const order = tryConvertOrder(botRecordFixture(type, data, head));
  if (!order) throw new Error(`the ${type} can't be read`);
  return order;
};
