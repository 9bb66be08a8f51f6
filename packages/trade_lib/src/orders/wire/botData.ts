import type { OrderInnerStatus } from '../../enums/tradeEnums';

/** The part of `kv_order_data` that every bot type shares. */
export interface BotData {
  /** The bot's current step on the server. */
  status?: OrderInnerStatus;
  /** Why the bot stopped or failed, as a code that the screens translate. */
  reason_by?: string | null;
  /** The failure code of bots that act only once. */
  error?: string | null;
}
