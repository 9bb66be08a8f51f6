import {
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderType,
  NumberCommonUtils,
} from '@kestrelvane/trade_lib';
import type { ProOrderDetail } from '../parseProOrder';

/** The prices at which a bot starts or stops by itself. The bot service uses the same names. */
export type PriceType = 'stop-profit' | 'stop-loss' | 'condition';

/** The prices that are shown beside the bot's fixed parameters; 0 and absent both mean "not set". */
export type ParamExtraInfo = Readonly<Partial<Record<PriceType, number>>>;

export const pricesOf = ({ trailing, stop, condition }: ProOrderDetail): ParamExtraInfo => ({
  'stop-profit': trailing,
  'stop-loss': stop,
  condition,
});

export const priceTitles: Readonly<Record<PriceType, string>> = {
  'stop-profit': 'grid_param_take_profit',
  'stop-loss': 'grid_param_stop_loss',
  condition: 'grid_param_trigger_price',
};

/** Whether the bot service can change the prices of this bot while it runs. */
export const supportEditPrice = ({ exchange, orderType }: ExchangeOrder): boolean =>
  orderType === ExchangeOrderType.gridFuture ||
  (exchange === ExchangeID.QUILMOV2 && orderType !== ExchangeOrderType.grid);

/** The changed price in the service's response; undefined for other responses. */
export const readChangedPrice = (answer: unknown): ParamExtraInfo | undefined => {
  if (!Array.isArray(answer)) return undefined;
  const [changed] = answer;
  const type: PriceType =
    changed?.type === 'stop-loss' || changed?.type === 'stop-profit' ? changed.type : 'condition';
  return { [type]: NumberCommonUtils.str2number(changed?.price) };
};
