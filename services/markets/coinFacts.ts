/*
 * Builds the description of a coin from its name, its price figures and its position in the seed
 * list. The position decides which texts and sale figures appear, so reordering `seedCoins`
 * changes the answers for existing coins.
 */
import { answer, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { seedCoins } from '../seed/coins';
import { coinOf } from './prices';

const UNKNOWN_COIN = -1;
const YEAR = 365 * 24 * 3600;

const introduction = (name: string) =>
  `${name} is a digital coin whose balances are kept by many computers in place of one. ` +
  'Anybody can join them, check every payment since the first day, and send coins to anybody else ' +
  'without asking a bank. New coins go to those who keep the record, so that it pays to be honest. ' +
  `Over the years ${name} has gained wallets, exchanges and shops, and people who build on it. ` +
  'Its rules are changed only when most of those who run it agree, which takes time and often many ' +
  'words. Its price is made on exchanges around the clock: it rises and falls much faster than that ' +
  'of a currency, and nobody guarantees it.';

/** Serves descriptions of coins. For small coins, some of the texts are empty. */
export function coinFacts({ router, state }: Services): void {
  router.get('tickerHost', '/get_coin_basic_info', { access: 'open' }, ({ query }) => {
    const coin = coinOf(state.prices, query.get('symbol') ?? '');
    // The position counts from 0 and doesn't follow the current market value. It is -1 for an
    // unknown coin and also for a known one outside the seed list, and both are refused.
    const rank = seedCoins.findIndex(([symbol]) => symbol === coin?.symbol);
    if (!coin || rank < 0) refuse(UNKNOWN_COIN, 'ServerError: no such coin');
    const { name, anchor, circulating, symbol } = coin;
    const site = `https://${symbol.toLowerCase()}.example`;
    // Positions 1, 4, 7 and so on have a sale. For the others, spreading `false` adds no keys at
    // all, so the sale fields are absent instead of empty.
    const hadSale = rank % 3 === 1;
    // At position 4, for example, the team text is present, the sale price is an eighth of the
    // anchor, and the `ICO` share is 54.
    return answer({
      en_descriptions: rank < 60 ? introduction(name) : '',
      zh_descriptions: '',
      en_team_info: rank % 2 === 0 ? `${name} was begun by a handful of programmers.` : '',
      zh_team_info: '',
      ...(hadSale && {
        en_country: 'Switzerland',
        zh_country: '',
        ico_price: Number((anchor / (4 + rank)).toPrecision(3)),
        ico_publish_time: Math.floor(Date.now() / 1000) - 5 * YEAR,
        fundraising_goal: Math.round((circulating * anchor) / 900),
        coin_ratio: { Team: 15, ICO: 50 + (rank % 10), Foundation: 12.5 },
      }),
      community: {
        telegram: `${site}/telegram`,
        twitter: `${site}/twitter`,
        reddit: `${site}/reddit`,
        github: `${site}/github`,
      },
      website: site,
      whitepaper: `${site}/paper.pdf`,
      explorers: [`${site}/explorer`],
    });
  });
}
