import { tradeHelp } from './addresses';
import type { TradeUiId } from './en';

const help = tradeHelp('zh-cn');

/** The trading screens' texts in simplified Chinese. */
// biome-ignore format: one row a line in every language, so that two can be read side by side
export const zhCN: Partial<Record<TradeUiId, string>> = {
  // creating a bot: dialogs and confirmation
  // the bots by the service's own names, for the two texts above
  affiche_of_future_country_limit_link: help.countryRestrictions,

  // arbitrage protection plan
  fsa_risk_plan_link: help.arbitrageProtectionPlan,

  // quiz on leveraged tokens
  leverage_coin_exam_tutorial_url: help.leveragedTokens,
};

export default zhCN;
