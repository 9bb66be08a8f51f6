import type { WireNumber } from '../../checks/wireValues';
import type { ExchangeOrderSide } from '../../enums/tradeEnums';
import type { BotData } from './botData';

export interface TrailingStopData extends BotData {
  buy?: WireNumber;
  trigger?: WireNumber;
  amount?: WireNumber;
  trailing_percentage?: WireNumber;
  loss_stop?: WireNumber;
  trailing_stop_profit?: WireNumber;
  average_buy_price?: WireNumber;
  buy_amount?: WireNumber;
  /** Whether the user has seen the result of the finished bot; 0 until then. */
  profit_taken?: WireNumber;
}

export interface StopLimitData extends BotData {
  side?: ExchangeOrderSide;
  limit?: WireNumber;
  stop?: WireNumber;
  amount?: WireNumber;
  filled?: WireNumber;
}

export interface StopLimitProData extends BotData {
  side?: ExchangeOrderSide;
  /** The type of the order that the bot places on the exchange. */
  type?: string;
  condition?: WireNumber;
  condition_direction?: number | string | null;
  trigger_time?: number | null;
  price?: WireNumber;
  amount?: WireNumber;
  filled?: WireNumber;
  cost?: WireNumber;
  fee?: WireNumber;
  average?: WireNumber;
}
