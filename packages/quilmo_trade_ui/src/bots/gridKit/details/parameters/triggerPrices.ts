import {
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderType,
  NumberCommonUtils,
} from '@kestrelvane/trade_lib';

/**
 * The prices at which a bot stops by itself. Users can change them while the bot runs. The bot
 * service uses the same names.
 */
export type StopPriceType = 'stop-profit' | 'stop-loss';

/** The stop prices, and the price at which a bot starts. */
export type PriceType = StopPriceType | 'condition';

/** The prices at which a bot starts or stops by itself; 0 and undefined both mean "not set". */
export type ParamExtraInfo = Readonly<Partial<Record<PriceType, number>>>;

export const priceTitles: Readonly<Record<PriceType, string>> = {
  'stop-profit': 'grid_param_take_profit',
  'stop-loss': 'grid_param_stop_loss',
  condition: 'grid_param_trigger_price',
};

/**
 * Whether the service can change the prices at which this bot stops by itself, while the bot runs.
 */
export const supportEditPrice = ({ exchange, orderType }: ExchangeOrder): boolean =>
  orderType === ExchangeOrderType.gridFuture ||
  (exchange === ExchangeID.QUILMOV2 && orderType !== ExchangeOrderType.grid);

/**
 * Reads the price that the user has changed from the service's response, a list of changed prices.
 * 0 for a removed price, and undefined if the response doesn't contain the price.
 */
export const readChangedPrice = (answer: unknown, type: StopPriceType): number | undefined => {
  const changed = Array.isArray(answer) && answer.find((change) => change?.type === type);
  return changed ? NumberCommonUtils.str2number(changed.price) : undefined;
};
