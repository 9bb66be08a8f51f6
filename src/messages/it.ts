import type { AppMessageId } from './en';

/** The app's texts in Italian. */
// biome-ignore format: one row a line in every language, so that two can be read side by side
export const it: Partial<Record<AppMessageId, string>> = {
  // page titles
  trade_page_import: 'Importa API',
  'money_flow.monitor': 'Big Orders Monitor(24h)',

  // the app's name
  app_name: 'Kestrelvane',

  // coin categories
  'category.dex': 'DEX',
  'category.stable_currency': 'Stablecoin',
  'category.social': 'Social',
  'category.iot': 'IoT',
  'category.storage': 'Storage',
  'category.lightning_network': 'Lightning Network',
  'category.privacy': 'Privacy coin',
  'category.games': 'Games',
  'category.dapp': 'Dapp platform',
  'category.exchange_token': 'Exchange token',
  'category.ifo': 'IFO',
  'category.dag': 'DAG',
  'category.payment': 'Payment',
  'category.market_prediction': 'Market prediction',

  // units of large figures: only Chinese has them
  unit_yi: '',
  unit_wan: '',

  // about and contact
  'about.version': 'Version {version}',
  'about.special_thanks': 'Special thanks',

  // API Key chooser
  trade_page_balance: 'Saldo:',

  // profile
  network_error: 'Network error',

  // watchlist and top lists
  'list_header.top_gainers': 'Migliori rialzi',
  'list_header.top_losers': 'Peggiori ribassi',
  'list_header.top_volume': 'TOP VOLUME',
  'list_header.turnover_rate': 'TURNOVER RATE',
  'list_header.coin': 'Moneta',
  'pedia.rank': 'Rank',
  'list_header.cap': 'CAP',
  'list_header.volume': 'VOLUME',
  'list_header.change': 'Variazione',
  no_more_data: 'No more data',

  // coin page: money flow
  'list_header.time': 'Time',
  'list_header.quantity': 'Quantità',
  'list_header.price': 'Prezzo',

  // coin page: encyclopedia
  'pedia.basic_overview': 'BASIC OVERVIEW',
  'pedia.introduction': 'INTRODUZIONE',
  'pedia.ico_info': 'ICO INFO',
  'pedia.team_info': 'TEAM INFO',
  'pedia.social': 'SOCIAL & WEBSITES',
  'pedia.full_name': 'Fullname',
  'pedia.circulate': 'Circulate supply',
  'pedia.coin_cap': 'CoinCap',
  'pedia.vol_24h': '24H Vol',
  'pedia.supply': 'Total supply',
  'pedia.cap_proportion': 'Total cap proportion',
  'pedia.turnover_rate': 'Turnover rate',
  'pedia.circulation_rate': 'Circulation rate',
  'pedia.ico_date': 'ICO date',
  'pedia.ico_price': 'ICO price',
  'pedia.ico_country': 'ICO country',
  'pedia.raised': 'Fondi raccolti',
  'pedia.distribution': 'Distribuzione dei fondi',
  'pedia.team': 'Team',
  'pedia.ico': 'ICO',
  'pedia.foundation': 'Cornerstone',
  'pedia.incentive': 'Airdrop & Bounty',
  'pedia.mining': 'Mining',
  'pedia.other': 'Altro',
  'pedia.community': 'Community',
  'pedia.related': 'Related websites',
  'pedia.official_website': 'Official website',
  'pedia.whitepaper': 'Whitepaper',
  'pedia.block_website': 'Block website',
  'pedia.empty_hint': 'Ancora in preparazione',
  'category.description_unfold': 'MORE',
  'category.description_fold': 'CHIUDI',
  tessellon_not_support: 'Non abbiamo ancora informazioni su questa moneta. Puoi richiederle con l’icona di segnalazione in alto a destra.',

  // API Key import
  apikey_import_success: 'Importazione riuscita',

  // order types and states
  order_status_canceled: 'Annullato',
  order_status_traded: 'completed',

  // deleting and recovering a stopped bot
  loading_more_data: 'Loading data...',

  // stop limit cards
  trade_page_quantity_placeholder: 'Quantità',

  // grid details: fee rate
  miner_dialog_dismiss: 'Ho capito',

  // grid details: transactions
  trade_page_price_placeholder: 'Prezzo',
};

export default it;
