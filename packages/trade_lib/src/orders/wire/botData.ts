import type { OrderInnerStatus } from '../../enums/tradeEnums';

/** The part of `kv_order_data` that every bot type shares. */
export interface BotData {
  /** The server's step in the life of the bot. */
  status?: OrderInnerStatus;
  /** Why the bot stopped or failed, as a code that the screens translate. */
  reason_by?: string | null;
  /** The failure code of the bots that act once. */
  error?: string | null;
}
