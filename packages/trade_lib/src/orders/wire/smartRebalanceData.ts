import type { WireNumber } from '../../checks/wireValues';
import type { SmartRebalanceMode, SmartRebalanceSubType } from '../../enums/tradeEnums';
import type { BotData } from './botData';

export interface PortfolioCoinData {
  kv_order_id?: string;
  base: string;
  percent?: WireNumber;
  open_price?: WireNumber;
  init_price?: WireNumber;
  init_base_amount?: WireNumber;
  closed_price?: WireNumber;
  closed_base_amount?: WireNumber;
  current_base_amount?: WireNumber;
  /**
   * The next three fields are null if the bot doesn't wait for a price of this coin. A missing
   * field doesn't count as null.
   */
  condition?: WireNumber;
  condition_direction?: WireNumber;
  trigger_time?: number | null;
  is_deleted?: boolean | null;
}

export interface SmartRebalanceData extends BotData {
  quote_total_investment?: WireNumber;
  init_quote_amount?: WireNumber;
  current_quote_amount?: WireNumber;
  closed_quote_amount?: WireNumber;
  rebalance_record_count?: WireNumber;
  profit?: WireNumber;
  convert_into_earn_coin?: boolean | null;
  kv_order_sub_type?: SmartRebalanceSubType;
  next_rebalance_time?: number | null;
  rebalance_interval?: number | null;
  user_order_name?: string | null;
  rebalance_enabled?: boolean | null;
  rebalance_trigger_type?: SmartRebalanceMode;
  /**
   * What triggers a rebalance: a number of seconds for a periodic bot, a fraction for a bot with a
   * threshold.
   */
  rebalance_param?: number | string | null;
  portfolio: readonly PortfolioCoinData[];
}
