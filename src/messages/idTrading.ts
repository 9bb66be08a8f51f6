import type { TradeUiId } from '@kestrelvane/quilmo_trade_ui';

/** What the Indonesian table of the trading screens lacks: the app completes it for its own users. */
// biome-ignore format: one row a line in every language, so that two can be read side by side
export const idTrading: Partial<Record<TradeUiId, string>> = {
  // grid checks
  grid_count_range_wrong: 'Jumlah grid harus antara {min} dan {max}',

  // order checks
  trade_error_symbol_max_amount: 'Gagal membuat order. Jumlah maksimum adalah {max}',
  trade_cost_than_leverage_amount: 'Jumlah token leverage yang Anda beli melebihi sisa kuota, yaitu {amount}. Kurangi jumlah order.',
  trade_cost_than_leverage_pair_limit: 'Lewat trading manual Anda dapat memiliki maksimal {amount} token leverage ini. Kurangi jumlah order atau pilih token leverage lain.',

  // futures checks and errors
  future_trading_margin_need_low: 'Margin satu order, sebelum leverage, tidak boleh melebihi {max}',
  future_trading_disable_desc: 'Trading futures manual sedang tidak tersedia',

  // arbitrage checks
  fsa_error_query_future_open_order: 'Gagal memuat informasi futures. Kode error: {error}',
  fsa_error_had_limit_order: 'Anda memasang order manual {symbol} di futures. Batalkan dulu, lalu buat bot arbitrase.',
  symbol_under_maintenance_cannot_trade: 'Pasangan ini sedang dalam pemeliharaan. Silakan coba lagi nanti.',
  check_symbol_status_error: 'Gagal memuat status pemeliharaan',
  cm_fsa_choose_coin_please: 'Pilih koin',
  cm_fsa_choose_invest_coin_please: 'Pilih koin yang diinvestasikan',

  // smart rebalance checks
  smart_rebalance_can_not_has_same_coin: 'Setiap koin hanya dapat dipilih satu kali',
  smart_rebalance_coin_need_more: 'Pilih minimal {min} koin',
  smart_rebalance_coin_need_less: 'Pilih maksimal {max} koin',
  smart_rebalance_double_coin_need_equal: 'Pilih dua koin',
  smart_rebalance_percent_can_not_more_than_one: 'Total proporsi harus 100%',

  // names of required fields
  smart_rebalance_coin: 'Koin',

  // refusals of the bot service
  trade_loan_exceed_max_loan: 'Total pinjaman di Quilmo tidak boleh melebihi {max}',
  trade_loan_exceed_max_margin_percent: 'Porsi dana pinjaman tidak boleh melebihi {max}',
  trade_loan_exceed_max_loan_on_3x: 'Pinjaman untuk token leverage 3x tidak boleh melebihi {max}',
  trade_error_fsa_max_limit_for_single_coin: 'Investasi di {coin} tidak boleh melebihi {value} {quote}',
  trade_error_market_spending_more: 'Jumlah tidak boleh melebihi {limit}',
  trade_error_investment_limit_exceeded: 'Total investasi tidak boleh melebihi {max}',
  trade_error_leveraged_manual_3x_stuck: 'Order token leverage 3x ini sedang tidak tersedia. Silakan coba lagi nanti.',
  trade_error_leveraged_bot_3x_stuck: 'Bot dengan token leverage 3x ini sedang tidak tersedia. Silakan coba lagi nanti.',
  invalid_timestamp_check_time: 'Waktu di ponsel Anda salah. Perbaiki, lalu coba lagi.',
  trade_error_IP_forbidden: 'Trading tidak tersedia dari alamat IP Anda',
  chinese_mainland: 'Tiongkok daratan',
  united_states: 'Amerika Serikat',

  // creating a bot: dialogs and confirmation
  trade_create_order_answer_lost: 'Server tidak menjawab. Order mungkin sudah dibuat: periksa order Anda sebelum mencoba lagi.',
  leverage_coin_trading_country_disable: 'Token leverage tidak tersedia',
  leverage_coin_trading_country_disable_desc: 'Menurut hukum setempat, token leverage tidak dapat diperdagangkan di {country}.',
  bot_trading_country_disable: '{bot} tidak tersedia',
  bot_trading_country_disable_desc: 'Menurut hukum setempat, {bot} tidak tersedia di {country}.',

  // the bots by the service's own names, for the two texts above
  grid: 'Grid Trading',
  grid_v3: 'Grid Trading',
  grid_pro: 'Grid Trading Pro',
  short_grid: 'Reverse Grid',
  loan_grid: 'Margin Grid',
  leverage_grid: 'Leveraged Grid',
  short_leverage_grid: 'Reverse Leveraged Grid',
  future_grid: 'Futures Grid',
  ig: 'Infinity Grid',
  smart_trade: 'Smart Trade',
  trailing_stop: 'Jual Trailing',
  trailing_sell: 'Jual Trailing',
  trailing_buy: 'Beli Trailing',
  view_related_announcements: 'Lihat pengumuman',
  trading_bot_advanced_slippage_title: 'Kontrol slippage',
  grid_create_order_big_invest_change_slippage_tip: 'Investasi Anda besar, sehingga order pertama dapat menggeser harga dan merugikan Anda. Batasi slippage hingga {value}?',
  yes_please_set_as: 'Ya, batasi hingga {value}',
  no_keep_no_control: 'Tidak, tanpa batas',
  params_confirmation_title: 'Konfirmasi parameter',
  bot_trading_initial_allocation: 'Alokasi awal',

  // grid forms
  trade_invest_almost: 'Maks ≤ ',
  trade_invest_range_min: 'Min ≥ {min}',
  trade_manual_setting: 'Manual',
  trade_copy_params_to_manual: 'Salin ke pengaturan manual',
  reversed_trading_pair_title: 'Jual {base} saat mahal, beli kembali dengan {quote} saat murah',
  investment_low_use_MBTC_instead_tip: 'Investasi Anda kecil untuk BTC. 1 BTC = 1000 MBTC, jadi dengan MBTC bot dapat membaginya lebih baik.',
  use_quote_instead: 'Pakai {quote}',
  still_use_quote: 'Tetap pakai {quote}',
  trade_invest_side_both: 'Kedua koin',
  trade_ig_invest_side_alert_title: 'Pilih koin investasi',
  trade_ig_invest_side_alert_content: 'Investasikan {base} dan {quote}, atau hanya {quote}. Dengan {quote} saja, bot membeli {base} yang diperlukan saat mulai.',
  trade_invest_side_only: 'Hanya {quote}',

  // grid forms: advanced settings
  trade_reverse_stop_loss_desc: 'Saat harga naik ke harga stop loss, bot berhenti otomatis untuk membatasi kerugian Anda.',
  trade_reverse_take_profit_desc: 'Saat harga turun ke harga ini, bot berhenti otomatis untuk mengambil profit.',
  trading_bot_advanced_slippage_right: 'Tanpa batas',
  advanced_setting_slippage_title: 'Kontrol slippage',
  advanced_setting_slippage_content: 'Saat mulai, bot membeli atau menjual koin dengan harga pasar. Batas ini menjaga agar harga itu tidak menyimpang lebih dari 1% atau 5% dari harga saat ini.',
  advanced_setting_grid_title: 'Jenis grid',
  advanced_setting_grid_content: 'Geometris: setiap grid lebih tinggi dari grid di bawahnya dengan persentase yang sama. Aritmetis: setiap grid lebih tinggi dari grid di bawahnya dengan selisih harga yang sama.',
  advanced_setting_invest_title: 'Mode investasi',
  advanced_setting_invest_content: 'Kedua koin: bot memakai kedua koin pasangan yang sudah Anda miliki. Hanya satu koin: bot memakai koin ini dan menukar sebagian saat mulai.',

  // DCA and TWAP forms
  dca_investment_per_time: 'Investasi per pembelian',
  bot_trading_investment_hint_title: 'Sisakan saldo yang cukup di akun Anda untuk pembelian berikutnya',
  twap_buy_rate_title: 'Frekuensi beli',
  twap_sell_rate_title: 'Frekuensi jual',
  twap_buy_all_invest: 'Total volume beli',
  twap_sell_all_invest: 'Total jumlah jual',
  trade_error_input_pre_buy_count: 'Masukkan volume per pembelian',
  trade_error_input_pre_sell_count: 'Masukkan jumlah per penjualan',
  trade_error_input_total_times_count: 'Masukkan jumlah transaksi',

  // smart rebalance forms
  sr_double_mode: 'Rebalance 2 Koin',
  sr_multi_mode: 'Rebalance Multikoin',
  sr_double_mode_desc: 'Menjaga dua koin pada proporsi yang Anda atur',
  sr_multi_mode_desc: 'Menjaga hingga 10 koin pada proporsi yang Anda atur',
  sr_preset_index: 'Indeks siap pakai',
  sr_customize: 'Pilih sendiri',
  sr_choose_an_index: 'Pilih indeks',
  sr_index_change: 'Ganti',
  sr_rebalance_mode: 'Mode rebalance',
  sr_rebalance_strategy_mode: 'Setiap {value}',
  sr_enter_alert_trigger_threshold_desc: 'Deviasi ±{percent}',
  sr_rules_modify_by_time_interval_none: 'Jeda rebalance',
  choose_coin_placeholder: 'Pilih koin',

  // coin choosers and index lists
  top_cap_coin: 'Koin teratas',
  other_coins: 'Koin lainnya',
  choose: 'Pilih',
  trade_spot: 'Spot',
  leveraged_small: 'Leverage',
  symbol_search_empty_hint: 'Cari koin',
  market_page_search_no_result: 'Tidak ada hasil',
  smart_rebalance_leverage_coin_tip: 'Hanya token leverage BTC dan ETH yang dapat di-rebalance',
  smart_multi_rebalance_leverage_coin_tip: 'Hanya token leverage BTC dan ETH yang dapat di-rebalance',
  smart_rebalance_choose_coin_type_index: 'Indeks',
  coins_small: 'koin',
  max_coins_count_added_error_tip: 'Anda dapat memilih maksimal {max} koin',
  day_180: '180 hari',
  sr_multi_choose_pick_coins: 'Pilih koin',
  sr_multi_choose_full_list_is_too_much: 'Jumlahnya akan melebihi {max} koin. Pilih satu per satu.',
  SRM_index_filter_title: 'Urutkan',
  SRM_index_filter_trending: 'Populer',
  SRM_index_filter_profit: 'Profit',
  SRM_index_filter_publisher: 'Waktu terbit',

  // smart rebalance: proportions
  add_a_new_coin: 'Tambah koin',
  sr_cur_sum_proportion: 'Total saat ini: ',
  should_small: 'harus ',
  sr_coins_choose_is_already_full: 'Anda dapat memilih maksimal {max} koin',
  sr_coin_percent_need_greater_or_equal: 'Proporsi satu koin minimal {value}',
  sr_coin_percent_need_lower_or_equal: 'Proporsi satu koin tidak boleh melebihi {value}',

  // smart rebalance: advanced settings
  sr_advance_rebalance: 'Rebalance',
  sr_advance_rebalance_mode: 'Mode rebalance',
  switch_on: 'Aktif',
  switch_off: 'Nonaktif',
  trigger_price_setting: 'Atur',
  sr_choose_coins_first: 'Pilih koin terlebih dahulu',
  sr_switch_periodic: 'Menurut waktu',
  sr_switch_threshold: 'Menurut persentase',
  sr_rebalance_mode_desc_title: 'Mode rebalance',
  sr_rebalance_mode_desc: 'Menurut waktu: bot memeriksa proporsi secara berkala lalu mengembalikannya. Menurut persentase: bot mengembalikannya saat proporsi satu koin menyimpang lebih dari persentase yang Anda atur.',
  sr_trigger_price_setting_desc: 'Bot mulai saat salah satu koin mencapai harga triggernya.\nKosongkan semuanya untuk langsung memulai bot.',

  // smart rebalance: changing coins
  sr_order_change_coins_action_title: 'Konfirmasi proporsi baru',
  sr_order_change_coins_too_more: 'Investasi hanya cukup untuk {max} koin',
  sr_order_change_coins_low_balance: 'Untuk mengganti koin, investasi minimal {min} USDT',
  sr_order_change_coins_invest_exceed: 'Investasi melebihi batas koin yang baru',

  // combined K-line
  generateKLine: 'Lihat grafik',
  combine_kline: 'Grafik gabungan',
  combine_kline_choose_coin_tip: 'Pilih dua koin',
  combine_kline_leverage_choose_coin_tip: 'Hanya token leverage BTC dan ETH yang dapat digabungkan',

  // moon grid form
  tip_moon_bot_param: 'Bot bertransaksi antara {bottom} dan {top} USDT dengan {count} grid.',
  tip_moon_bot_auto_use_mbtc: 'Jika investasi kurang dari {invest}, bot memperdagangkan {mCoin}. 1 {coin}= 1000 {mCoin}',

  // order cards: why a bot stopped
  bot_order_cancel_reason_title: 'Alasan berhenti',
  order_canceled_by_leveraged_merge_title: 'Reverse split',
  order_error_leveraged_merge_title_occur: 'Dihentikan karena reverse split',
  order_canceled_by_leveraged_merge_desc: 'Bot dihentikan karena reverse split token leverage ini.\n\nKoinnya sudah dikembalikan ke akun spot Anda. Anda dapat membuat bot lagi setelah reverse split. Jika ada pertanyaan, hubungi dukungan kami.',
  order_canceled_by_leveraged_merge_button_jump: 'Selengkapnya',

  // order cards: head and bot names
  order_grid_1: 'Grid Trading',
  grid_trading_v3: 'Grid Trading',
  arbitrage_sheet_usd_title: 'Arbitrase Coin-Margined',
  arbitrage_sheet_usdt_title: 'Arbitrase Spot-Futures',
  trading_double_coin_rebalance: 'Rebalance 2 Koin',
  trading_multi_coin_rebalance: 'Rebalance Multikoin',
  trading_smart_rebalance: 'Smart Rebalance',

  // stopping a bot
  other_bot_order_cancel_warning_content_1: '{BotName} Anda akan dihentikan setelah konfirmasi.',
  sr_condition_cancel_content: 'Bot rebalance {coins} Anda belum mulai. Yakin ingin menghentikannya?',
  sr_cancel_content_1: 'Jual semua {count} koin bot {name} Anda saat bot berhenti?',
  sr_cancel_content_3: 'Jual {count} koin "{name}" saat bot berhenti?',
  sr_cancel_content_4: 'Jual {coin} dari bot {name} Anda saat bot berhenti?',
  sr_cancel_content_5: 'Jual {count} koin bot {name} Anda selain USDT saat bot berhenti?',
  order_create_again: 'Buat lagi',
  order_create_again_not_support: 'Bot Moon tidak dapat dibuat lagi dari sini.',
  order_cancel_answer_lost: 'Server tidak menjawab. Bot mungkin sedang dihentikan: periksa dulu sebelum mencoba lagi.',

  // quota of leveraged tokens
  trade_manual_leverage_amount_left: 'Sisa kuota',
  trade_manual_leverage_amount_left_desc: 'Inilah jumlah token leverage yang masih dapat dibeli. Jumlahnya berubah saat pengguna lain membeli atau menjual, dan dibatasi oleh pasar futures serta kedalaman order book.',

  // DCA and TWAP cards
  twap_buy_next_invest_1: 'Jumlah dibeli',
  twap_sell_next_invest_1: 'Nilai terjual',
  twap_buy_current_traded_count: 'Transaksi',
  twap_sell_current_traded_count: 'Transaksi',
  twap_buy_next_invest_amount: 'Beli berikutnya',
  twap_sell_next_invest_amount: 'Jual berikutnya',
  twap_buy_next_time: 'Waktu berikutnya',
  twap_sell_next_time: 'Waktu berikutnya',
  twap_buy_progress_completed_1: 'Dibeli',
  twap_sell_progress_completed_1: 'Dijual',

  // smart trade and trailing cards
  smart_trade_average_pre_selling_price: 'Perk. harga jual',
  smart_trade_average_pre_buying_price: 'Perk. harga beli',

  // smart rebalance cards
  sr_transaction: 'Rebalance',
  sr_next_rebalance_time: 'Rebalance berikutnya',
  grid_share_sr_rebalance_count: 'Rebalance',
  sr_order_condition_des: 'Harga trigger diatur: {count}',
  sr_order_rebalance_unabled: 'Dijeda',
  sr_condition_tip_detail: 'Detail',
  sr_order_period_threshold: 'Deviasi ±{period}',
  sr_order_trigger_title: 'Harga trigger ({count}). Bot mulai saat salah satunya tercapai:',
  trade_direction_up: 'naik ke',
  trade_direction_down: 'turun ke',
  sr_cancel_status_open_content: 'Membeli {coins}...',
  sr_cancel_status_close_content: 'Menjual {coins}...',
  sr_cancel_content_and: ' dan ',
  sr_cancel_status_open_content_1: 'Membeli {count} koin ({coins}...)',
  sr_cancel_status_close_content_1: 'Menjual {count} koin ({coins}...)',
  sr_adjust_investment: 'Menyesuaikan investasi...',

  // arbitrage cards
  fsa_total_profit_pro: 'Total profit',
  fsa_other_fee_title: 'Biaya',

  // arbitrage cards: progress
  fsa_transfer_status_disabled_error: 'Transfer futures sedang dalam pemeliharaan. Silakan coba lagi nanti.',

  // grid details
  grid_detail_list_footer_text: 'Hanya order di dekat harga saat ini yang dipasang',
  grid_detail_dialog_advance_balance: 'Order yang akan dipasang',
  confirm: 'Konfirmasi',

  // grid transactions
  loading_takes_long: 'Belum ada jawaban. Periksa jaringan Anda. Kami terus mencoba.',
  transaction_grid_open_base_amount: 'Investasi awal {base}',
  transaction_grid_close_base_left: 'Jumlah {base} saat ditutup',
  transaction_grid_open_quote_amount: 'Investasi awal {quote}',
  transaction_grid_close_quote_left: 'Jumlah {quote} saat ditutup',
  transaction_grid_close_bottom_tip: 'Anda memilih “Jangan jual” saat menghentikan bot. Asetnya ada di akun spot Anda.',
  transaction_grid_close_position_left: 'Posisi tidak ditutup saat bot berhenti. Posisi itu masih terbuka di akun futures Anda.',

  // profit release
  release_profit_wrap_desc: 'Pindahkan profit bot grid ke akun spot Anda, sementara bot tetap berjalan.',
  release_this_bot: 'Hanya bot ini',
  batch_release: 'Semua bot grid trading',
  profit_release_bottom_1: 'Bot menyimpan sebagian koin untuk order beli dan biaya. Hanya sisanya yang dapat dicairkan.',
  profit_release_total_title: 'Total {coin}',
  profit_release_total_buy_order_title: 'Total order beli',
  profit_release_total_reserved_fee: 'Cadangan biaya',
  profit_release_grid_order_high: 'Batas atas',
  profit_release_released_profit: 'Profit dicairkan',
  transfer_answer_lost: 'Server tidak menjawab. Dana mungkin sudah dipindahkan: periksa bot sebelum mencoba lagi.',
  batch_release_profit: 'Cairkan profit sekaligus',
  batch_release_profit_desc: 'Pilih bot yang profitnya ingin dicairkan.',
  batch_release_progress: 'Mencairkan profit {success}/{total} bot...',
  batch_release_success_toast: 'Profit {success}/{total} bot berhasil dicairkan',
  stop_batch_release_tips: 'Jaringan buruk. Anda dapat terus menunggu atau berhenti mencairkan. Yang belum selesai mungkin tetap diproses di latar belakang.',
  batch_release_cancel: 'Hentikan',

  // arbitrage operations
  fsa_action_sheet_more: 'Lainnya',

  // smart rebalance operations
  sr_order_coins_change: 'Ganti koin',
  order_name_change: 'Ubah nama bot',
  order_name_change_tip: 'Masukkan nama',
  order_name_change_success: 'Berhasil diubah',
  order_name_change_failed: 'Gagal mengubah',
  sr_add_position_des: 'Bot membeli koinnya dengan investasi tambahan, sesuai proporsi saat ini.',
  sr_order_add_position_max: 'Maks tersedia',
  sr_add_position_success: 'Berhasil ditambahkan',
  sr_reduce_position_des: 'Bot menjual koinnya sesuai proporsi saat ini untuk mengembalikan investasi.',
  sr_order_reduce_position_total_need: 'Jumlah yang ditarik',
  sr_order_reduce_position_min: 'Jumlah harus lebih besar dari {value} USDT',
  sr_order_reduce_position_max: 'Maks dapat ditarik {max}{quote}',
  sr_reduce_position_success: 'Berhasil ditarik',
  sr_rules_modify_title: 'Mode rebalance',
  sr_rules_modify_by_time: 'Menurut waktu',
  sr_rules_modify_by_time_des: 'Bot memeriksa proporsi secara berkala lalu mengembalikannya.',
  sr_rules_modify_by_time_interval: 'Setiap {period}{time}',
  sr_rules_modify_by_percent: 'Menurut persentase',
  sr_rules_modify_by_percent_des: 'Bot mengembalikan proporsi saat satu koin menyimpang lebih dari persentase ini.',
  sr_rules_modify_by_percent_interval: 'Deviasi ±{period}',

  // order history
  manual_history_filter: 'Pilih pasangan',

  // bot menu of the Trade tab
  grid_classic_title_desc: 'Bot grid',

  // manual trading
  limit_order: 'Order limit',
  market_order: 'Order market',
  trade_swap: 'Swap',
  manual_trade_choose_grid_type_title: 'Pilih jenis grid',
  placed_price_key: 'Harga order',
  unreasonable_price_title: 'Harga tidak wajar',
  trade_limit_price_out_range_tip: 'Harga limit Anda jauh dari harga saat ini, sehingga order akan langsung terisi dengan harga pasar. Yakin ingin memasang order limit dengan harga ini?',
  manual_trade_market_big_amount_tips_title: 'Trading dana besar',
  manual_trade_market_big_amount_tips_content: 'Jumlah beli/jual Anda besar. Harga pasar dapat bergejolak dan Anda dapat rugi lebih dari 10%. Sebaiknya pakai bot TWAP (disarankan) atau order limit.',
  manual_trade_market_big_amount_limit_order: 'Pakai order limit',
  manual_trade_market_big_amount_twap_bot: 'Pakai TWAP (disarankan)',
  swap_from: 'Dari',
  swap_to: 'Ke',
  swap_choose_empty_text: 'Pilih',
  swap_usdt_input_placeholder: 'Anda menerima',
  swap_hint: 'Swap memakai order market untuk membeli/menjual koin, sehingga mungkin ada sedikit slippage (biasanya <0.1%).',
  swap_creat_order_not_select_coin_tips: 'Pilih koin',
  trade_swap_error_low_amount: 'Gagal swap. Jumlah minimum adalah {amount}',
  trade_swap_error_high_amount: 'Gagal swap. Jumlah maksimum adalah {amount}',
  trade_swap_error_low_cost: 'Gagal swap. Volume minimum adalah {cost}',
  trade_swap_error_high_cost: 'Gagal swap. Volume maksimum adalah {cost}',
  swap_no_enough_balance: 'Saldo tidak cukup',
  swap_exceed_max_limit: 'Melebihi batas maksimum',
  manual_history_all: 'Semua',
  manual_history_filled: 'Terisi',
  manual_history_canceled: 'Dibatalkan',
  order_state_create_time: 'dipasang',
  order_state_filled_time: 'terisi',
  order_state_canceled_time: 'dibatalkan',
  manual_cancel_answer_lost: 'Server tidak menjawab. Order mungkin sudah dibatalkan: lihat di daftar.',
  manual_order_filled_buy: '{count} {base} dibeli dengan harga {price}',
  manual_order_filled_sell: '{count} {base} dijual dengan harga {price}',
};
