/*
 * Types the trade fields that a smart trade adds to its `BotData`. Any of them may be absent or
 * null, and a figure may be a text, so convert figures before calculating with them.
 */
import type { WireNumber } from '../../checks/wireValues';
import type { SmartTradeType } from '../../enums/tradeEnums';
import type { BotData } from './botData';

export interface SmartTradeData extends BotData {
  smart_type?: SmartTradeType;
  buy?: WireNumber;
  trigger?: WireNumber;
  amount?: WireNumber;
  trailing_percentage?: WireNumber;
  loss_stop?: WireNumber;
  trailing_stop_profit?: WireNumber;
  trailing_buy_percent?: WireNumber;
  buy_amount_filled?: WireNumber;
  buy_cost?: WireNumber;
  sell_price?: WireNumber;
  /**
   * A boolean here, whereas `TrailingStopData` holds a figure under the same name.
   */
  profit_taken?: boolean | null;
  record_high_price?: WireNumber;
  record_low_price?: WireNumber;
  convert_into_earn_coin?: boolean | null;
}
