import {
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderType,
  NumberCommonUtils,
} from '@kestrelvane/trade_lib';

/**
 * The prices at which a bot starts (`condition`) or stops by itself. The bot service uses the same
 * names.
 */
export type PriceType = 'stop-profit' | 'stop-loss' | 'condition';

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
 * Reads the price that the user has changed from the service's response. Undefined for any other
 * response.
 */
export const readChangedPrice = (
  answer: unknown,
): { type: PriceType; price: number } | undefined => {
  if (!Array.isArray(answer)) return undefined;
  const [changed] = answer;
  const type: PriceType =
    changed?.type === 'stop-loss' || changed?.type === 'stop-profit' ? changed.type : 'condition';
  return { type, price: NumberCommonUtils.str2number(changed?.price) };
};
