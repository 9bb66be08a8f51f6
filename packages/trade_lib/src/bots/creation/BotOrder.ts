/** A new bot in the bot service's own words. */
export interface BotOrder {
  kv_order_type: string;
  path: string;
  /** Only where it is not the exchange of the key. */
  exchange?: string;
  base: string;
  quote: string;
  kv_order_data: object;
  /** These bots can be created although the service warns about their pair. */
  acceptsIgnoreState?: boolean;
  tag_info?: object;
  /** The limits of a pair don't apply to bots that trade on two markets at once. */
  skipsLimitCheck?: boolean;
}

/** The oldest types share one address; the later ones have their type in it. */
export const SHARED_PATH = '/order/create';
export const pathOfType = (type: string) => `/orders/${type}/`;
export const pathOfGrid = (type: string) =>
  type === 'grid_v3' ? pathOfType(type) : `/order/${type}/create`;

/** Forms leave out a figure in several ways. The text "0" is a figure. */
export const orNull = <T>(value: T) => value || null;

/** A member that the service must not get at all when there is nothing in it. */
export const whenSet = <K extends string, T>(name: K, value: T): { [P in K]?: T } | object =>
  value ? { [name]: value } : {};

/** Tells the service which order answers a beginner's task. */
export const beginnersTag = (isFirstOrder: boolean | undefined) =>
  isFirstOrder ? { tag: 'auto_stop', source_info: 'newbie_task' } : undefined;
