/*
 * Ties the names of the bot types to the shapes of their data, so that a check of `kv_order_type`
 * also narrows `kv_order_data`. `BotRecordOf` joins the common fields with one such pair, the
 * aliases apply it to the bots, and `BotRecord` unites the results. After a check for
 * 'future_grid', for example, the data has the type `FutureGridData`. The types don't exist at run
 * time, so they verify nothing that the server sends.
 */
import type { BotType } from '../../enums/tradeEnums';
import type { ArbitrageData } from './arbitrageData';
import type { BotData } from './botData';
import type {
  FutureGridData,
  GridData,
  GridV3Data,
  InfinityGridData,
  OldGridData,
} from './gridData';
import type { AIPData, TWAPData } from './investPlanData';
import type { SmartRebalanceData } from './smartRebalanceData';
import type { SmartTradeData } from './smartTradeData';
import type { StopLimitData, StopLimitProData, TrailingStopData } from './stopOrderData';

/** A move of funds into or out of a running bot; "success" and "error" are final. */
export interface TransferRecord {
  transfer_id: string;
  status: string;
  error?: string;
  amount?: string | number;
  coin?: string;
}

/** Fields that the bot service sends for every bot; times in milliseconds. */
export interface CommonBotFields {
  kv_order_id: string;
  user_id?: string;
  base: string;
  quote: string;
  exchange: string;
  create_time: number;
  close_time?: number | null;
  /**
   * Not the same as `kv_order_data.status`, which holds the bot's current step. As a plain string,
   * it gets no help from the compiler against misspelt values.
   */
  status: string;
  key_id?: string | null;
  transfer_record?: readonly TransferRecord[] | null;
  note?: string | null;
  close_note?: string | null;
  copy_type?: string | null;
}

interface BotRecordOf<Type extends BotType, Data extends BotData> extends CommonBotFields {
  kv_order_type: Type;
  kv_order_data: Data;
}

export type GridRecord =
  | BotRecordOf<
      | 'grid_classic'
      | 'grid_pro'
      | 'leverage_grid'
      | 'loan_grid'
      | 'short_grid'
      | 'short_leverage_grid',
      GridData
    >
  | BotRecordOf<'grid_v3', GridV3Data>
  | BotRecordOf<'future_grid', FutureGridData>;
export type OldGridRecord = BotRecordOf<'grid', OldGridData>;
export type InfinityGridRecord = BotRecordOf<'ig', InfinityGridData>;
export type TrailingStopRecord = BotRecordOf<'trailing_stop', TrailingStopData>;
/**
 * Spelt with a hyphen, unlike 'stop_limit_pro'; the literal has to match exactly or the narrowing
 * fails.
 */
export type StopLimitRecord = BotRecordOf<'stop-limit', StopLimitData>;
export type StopLimitProRecord = BotRecordOf<'stop_limit_pro', StopLimitProData>;
export type AIPRecord = BotRecordOf<'aip', AIPData>;
export type TWAPRecord = BotRecordOf<'twap', TWAPData>;
export type SmartTradeRecord = BotRecordOf<'smart_trade', SmartTradeData>;
export type ArbitrageRecord = BotRecordOf<'fsa' | 'cm_fsa', ArbitrageData>;
export type SmartRebalanceRecord = BotRecordOf<'smart_rebalance', SmartRebalanceData>;

/**
 * `BotRecord` subtracts the type names collected here from `BotType` and gives the rest only the
 * shared `BotData`. A record type left out of this union therefore loses its specific fields there
 * without an error at this place.
 */
type KnownRecord =
  | GridRecord
  | OldGridRecord
  | InfinityGridRecord
  | TrailingStopRecord
  | StopLimitRecord
  | StopLimitProRecord
  | AIPRecord
  | TWAPRecord
  | SmartTradeRecord
  | ArbitrageRecord
  | SmartRebalanceRecord;

/** One bot, as the lists, the detail query and the account websocket send it. */
export type BotRecord =
  KnownRecord | BotRecordOf<Exclude<BotType, KnownRecord['kv_order_type']>, BotData>;
