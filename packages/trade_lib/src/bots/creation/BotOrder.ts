/** A new bot, as it is sent to the bot service. */
export interface BotOrder {
  kv_order_type: string;
  path: string;
  /** The bot's exchange; set only if it differs from the key's exchange. */
  exchange?: string;
  base: string;
  quote: string;
  kv_order_data: object;
  /** Whether the user can create the bot although the service warns about its pair. */
  acceptsIgnoreState?: boolean;
  tag_info?: object;
  /**
   * Whether to create the bot without checking the limits of its pair. True for bots that trade on
   * two markets at once.
   */
  skipsLimitCheck?: boolean;
}

/**
 * URL path at which the oldest bot types are created. Newer types have a path of their own, which
 * contains the type's name.
 */
export const SHARED_PATH = '/order/create';
export const pathOfType = (type: string) => `/orders/${type}/`;
export const pathOfGrid = (type: string) =>
  type === 'grid_v3' ? pathOfType(type) : `/order/${type}/create`;

/**
 * Converts an empty form field to null, whether the form left it undefined, "" or 0. The text "0"
 * counts as filled in.
 */
export const orNull = <T>(value: T) => value || null;

/**
 * Returns a record with this one field, or an empty record when the value is empty: the field must
 * then be left out of the request.
 */
export const whenSet = (name: string, value: unknown): object => (value ? { [name]: value } : {});

/** Marks an order with which the user completes one of the tasks for new users. */
export const beginnersTag = (isFirstOrder: boolean | undefined) =>
  isFirstOrder ? { tag: 'auto_stop', source_info: 'newbie_task' } : undefined;
