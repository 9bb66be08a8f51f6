export interface CoinRatio {
  Team?: number;
  ICO?: number;
  Foundation?: number;
  Incentive?: number;
  Mining?: number;
  Other?: number;
}

export const COMMUNITIES = ['telegram', 'twitter', 'facebook', 'reddit', 'github'] as const;
export type Community = (typeof COMMUNITIES)[number];

/** The ticker service's description of a coin. An empty text or a 0 means "unknown". */
export interface CoinBasicInfo {
  en_descriptions?: string;
  zh_descriptions?: string;
  en_team_info?: string;
  zh_team_info?: string;
  en_country?: string;
  zh_country?: string;
  /** Price at the initial offering, in US dollars. */
  ico_price?: number;
  /** Time of the initial offering, in seconds since 1970. */
  ico_publish_time?: number;
  /** The sum that the initial offering was to raise, in US dollars. */
  fundraising_goal?: number;
  /** How the coins were distributed at the start, in percent. */
  coin_ratio?: CoinRatio;
  community?: Partial<Record<Community, string>>;
  website?: string;
  whitepaper?: string;
  explorers?: string[];
}
