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
   * True for bots that trade on two markets at once: the limits of one pair don't apply to them.
   */
  skipsLimitCheck?: boolean;
}

/**
 * The oldest bot types are created at one shared address. The address of a newer type contains its
 * name.
 */
export const SHARED_PATH = '/order/create';
export const pathOfType = (type: string) => `/orders/${type}/`;
export const pathOfGrid = (type: string) =>
  type === 'grid_v3' ? pathOfType(type) : `/order/${type}/create`;

/**
 * Converts an empty figure to null: forms leave a figure empty in several ways. The text "0" is a
 * figure.
 */
export const orNull = <T>(value: T) => value || null;

/** A field that must be left out of the request when its value is empty. */
export const whenSet = <K extends string, T>(name: K, value: T): { [P in K]?: T } | object =>
  value ? { [name]: value } : {};

/** Marks the order that a user places for a beginner's task. */
export const beginnersTag = (isFirstOrder: boolean | undefined) =>
  isFirstOrder ? { tag: 'auto_stop', source_info: 'newbie_task' } : undefined;
