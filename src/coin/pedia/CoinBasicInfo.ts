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

/** What the ticker service tells of a coin itself. An empty text and a 0 count as left out. */
export interface CoinBasicInfo {
  en_descriptions?: string;
  zh_descriptions?: string;
  en_team_info?: string;
  zh_team_info?: string;
  en_country?: string;
  zh_country?: string;
  /** In US dollars. */
  ico_price?: number;
  /** Seconds since 1970. */
  ico_publish_time?: number;
  /** In US dollars. */
  fundraising_goal?: number;
  /** In percent. */
  coin_ratio?: CoinRatio;
  community?: Partial<Record<Community, string>>;
  website?: string;
  whitepaper?: string;
  explorers?: string[];
}
