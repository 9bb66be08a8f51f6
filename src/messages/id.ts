import type { AppMessageId } from './en';

/** The app's texts in Indonesian. */
// biome-ignore format: one row a line in every language, so that two can be read side by side
export const id: Partial<Record<AppMessageId, string>> = {
  // page titles
  trade_page_import: 'Import API',
  'money_flow.monitor': 'Big Orders Monitor(24h)',

  // the app's name
  app_name: 'Kestrelvane',

  // coin categories
  'category.dex': 'DEX',
  'category.stable_currency': 'Stablecoin',
  'category.social': 'Sosial',
  'category.iot': 'IoT',
  'category.storage': 'Penyimpanan',
  'category.lightning_network': 'Jaringan Lightning',
  'category.privacy': 'Koin privasi',
  'category.games': 'Games',
  'category.dapp': 'Platform DApp',
  'category.exchange_token': 'Token bursa',
  'category.ifo': 'IFO',
  'category.dag': 'DAG',
  'category.payment': 'Pembayaran',
  'category.market_prediction': 'Prediksi pasar',

  // units of large figures: only Chinese has them
  unit_yi: '',
  unit_wan: '',

  // about and contact
  'about.version': 'Versi {version}',
  'about.special_thanks': 'Terima kasih khusus',

  // API Key chooser
  trade_page_balance: 'Saldo:',

  // sign in
  sign_in_title: 'SIGN IN',
  forget_password: 'Lupa kata sandi?',

  // sign up
  sign_up_title: 'SIGN UP',
  invalid_username_toast_email: 'Masukkan alamat email yang valid',
  invalid_username_toast_phone: 'Masukkan nomor telepon yang valid',

  // verification codes
  sign_up_send_verification_code: 'SEND',
  sign_up_resend_time_verification_code: 'RESEND ({seconds}S)',
  invalid_verification_code_toast: 'Kode verifikasi terdiri dari 6 angka',

  // Google Authenticator
  verification_code_error: 'Kode verifikasi salah',

  // profile
  network_error: 'Kesalahan jaringan',

  // errors of the account service
  account_already_exists: 'Akun ini sudah ada. Silakan masuk dengan akun ini',
  sign_in_account_not_exists: 'Akun ini tidak ada.',

  // watchlist and top lists
  'list_header.top_gainers': 'TOP GAINERS',
  'list_header.top_losers': 'TOP LOSERS',
  'list_header.top_volume': 'TOP VOLUME',
  'list_header.turnover_rate': 'TURNOVER RATE',
  sign_in_button: 'SIGN IN',
  'list_header.coin': 'COIN',
  'pedia.rank': 'Peringkat',
  'list_header.cap': 'CAP',
  'list_header.volume': 'VOLUME',
  'list_header.change': 'CHANGE',
  no_more_data: 'Tidak ada data lagi',

  // coin page: money flow
  'list_header.time': 'Time',
  'list_header.quantity': 'QUANTITY',
  'list_header.price': 'PRICE',

  // coin page: encyclopedia
  'pedia.basic_overview': 'RINGKASAN',
  'pedia.introduction': 'PENGENALAN',
  'pedia.ico_info': 'Info ICO',
  'pedia.team_info': 'Info tim',
  'pedia.social': 'Media sosial & situs web',
  'pedia.full_name': 'Nama lengkap',
  'pedia.circulate': 'Suplai beredar',
  'pedia.coin_cap': 'CoinCap',
  'pedia.vol_24h': '24H Vol',
  'pedia.supply': 'Total suplai',
  'pedia.cap_proportion': 'Porsi dari total pasar',
  'pedia.turnover_rate': 'Tingkat perputaran',
  'pedia.circulation_rate': 'Tingkat peredaran',
  'pedia.ico_date': 'Tanggal ICO',
  'pedia.ico_price': 'Harga ICO',
  'pedia.ico_country': 'Negara ICO',
  'pedia.raised': 'Dana terkumpul',
  'pedia.distribution': 'Distribusi dana',
  'pedia.team': 'Tim',
  'pedia.ico': 'ICO',
  'pedia.foundation': 'Cornerstone',
  'pedia.incentive': 'Airdrop & Bounty',
  'pedia.mining': 'Mining',
  'pedia.other': 'Lainnya',
  'pedia.community': 'Komunitas',
  'pedia.related': 'Situs web terkait',
  'pedia.official_website': 'Situs web resmi',
  'pedia.whitepaper': 'Whitepaper',
  'pedia.block_website': 'Block website',
  'pedia.empty_hint': 'Masih disunting',
  'category.description_unfold': 'LEBIH BANYAK',
  'category.description_fold': 'TUTUP',
  tessellon_not_support: 'Tessellon belum memiliki informasi tentang koin ini. Anda dapat memintanya lewat ikon lapor di kanan atas.',

  // coin page: trade tab
  'trading.placed_order': 'Order terpasang',
  'trading.cancelOrderFailed': 'Gagal membatalkan order',

  // API Key import
  apikey_import_success: 'Berhasil diimpor',

  // order types and states
  order_status_canceled: 'Dibatalkan',
  order_status_traded: 'Selesai',

  // deleting and recovering a stopped bot
  loading_more_data: 'Loading data...',

  // stop limit cards
  trade_page_quantity_placeholder: 'Jumlah',

  // grid details: fee rate
  miner_dialog_dismiss: 'Mengerti',

  // grid details: transactions
  trade_page_price_placeholder: 'Harga',
};

export default id;
