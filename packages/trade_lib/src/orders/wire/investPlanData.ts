import type { WireNumber } from '../../checks/wireValues';
import type { ExchangeOrderSide } from '../../enums/tradeEnums';
import type { BotData } from './botData';

/** Fields that the DCA bot and the TWAP bot share; times in seconds. */
interface InvestPlanData extends BotData {
  can_retry?: boolean | null;
  interval?: WireNumber;
  invested?: WireNumber;
  last_invest_time?: WireNumber;
  side?: ExchangeOrderSide;
  traded?: WireNumber;
  traded_count?: WireNumber;
}

export interface AIPData extends InvestPlanData {
  per_volume?: WireNumber;
}

export interface TWAPData extends InvestPlanData {
  total_volume?: WireNumber;
  total_times?: WireNumber;
  invest_count?: WireNumber;
}
