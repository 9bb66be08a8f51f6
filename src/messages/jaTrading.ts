import type { TradeUiId } from '@kestrelvane/quilmo_trade_ui';

/**
 * What the Japanese table of the trading screens lacks. That one goes out with the package to every
 * app that shows these screens; the app completes it for its own users.
 */
// biome-ignore format: one row a line in every language, so that two can be read side by side
export const jaTrading: Partial<Record<TradeUiId, string>> = {
  // order checks
  trade_cost_than_leverage_amount: 'レバレッジトークンの購入量が残りの枠（{amount}）を超えています。注文数量を減らしてください。',
  trade_cost_than_leverage_pair_limit: '手動取引で保有できるこのレバレッジトークンの上限は{amount}です。注文数量を減らすか、別のレバレッジトークンを選択してください。',

  // futures checks and errors
  future_trading_margin_need_low: 'レバレッジをかける前の1回の注文の証拠金は{max}以下にしてください。',
  future_trading_disable_desc: '現在、先物の手動取引はご利用いただけません。',

  // arbitrage checks
  cm_fsa_choose_coin_please: 'コインを選択してください。',
  cm_fsa_choose_invest_coin_please: '投資するコインを選択してください。',

  // smart rebalance checks
  smart_rebalance_can_not_has_same_coin: '同じコインは1回だけ選択できます。',
  smart_rebalance_coin_need_more: 'コインを{min}種類以上選択してください。',
  smart_rebalance_coin_need_less: '選択できるコインは{max}種類までです。',
  smart_rebalance_double_coin_need_equal: 'コインを2種類選択してください。',
  smart_rebalance_percent_can_not_more_than_one: '比率の合計は100%にしてください。',

  // names of required fields
  smart_rebalance_coin: 'コイン',

  // refusals of the bot service
  trade_loan_exceed_max_loan: 'Quilmoでの借入総額は{max}以下にしてください。',
  trade_loan_exceed_max_margin_percent: '借入資金の割合は{max}以下にしてください。',
  trade_loan_exceed_max_loan_on_3x: '3倍レバレッジトークンの借入額は{max}以下にしてください。',
  trade_error_investment_limit_exceeded: '総投資額は{max}以下にしてください。',
  trade_error_IP_forbidden: 'お使いのIPアドレスからは取引をご利用いただけません。',
  chinese_mainland: '中国本土',
  united_states: 'アメリカ合衆国',

  // creating a bot: dialogs and confirmation
  leverage_coin_trading_country_disable: 'レバレッジトークンは利用できません',
  leverage_coin_trading_country_disable_desc: '現地の法律により、{country}ではレバレッジトークンを取引できません。',
  bot_trading_country_disable: '{bot}は利用できません',
  bot_trading_country_disable_desc: '現地の法律により、{country}では{bot}をご利用いただけません。',
  // the bots by the service's own names, for the two texts above
  loan_grid: 'マージングリッド',
  leverage_grid: 'レバレッジグリッド',
  short_leverage_grid: 'リバースレバレッジグリッド',
  view_related_announcements: 'お知らせを見る',
  trading_bot_advanced_slippage_title: 'スリッページ制限',
  grid_create_order_big_invest_change_slippage_tip: '投資額が大きいため、最初の注文で価格が不利に動く可能性があります。スリッページを{value}以内に制限しますか？',
  yes_please_set_as: 'はい、{value}以内に制限します',
  no_keep_no_control: 'いいえ、制限しません',
  params_confirmation_title: 'パラメータの確認',
  bot_trading_initial_allocation: '初期配分',

  // grid forms
  trade_invest_almost: '最大 ≤ ',
  trade_manual_setting: '手動',
  trade_copy_params_to_manual: '手動設定にコピー',
  reversed_trading_pair_title: '{base}を高値で売り、{quote}で安く買い戻す',
  investment_low_use_MBTC_instead_tip: 'BTCの取引には投資額が少なめです。1 BTC = 1000 MBTCなので、MBTCならより細かく分けて取引できます。',
  use_quote_instead: '{quote}を使用',
  still_use_quote: '{quote}のまま続ける',
  trade_invest_side_both: '両方のコイン',
  trade_ig_invest_side_alert_title: '投資するコインを選択',
  trade_ig_invest_side_alert_content: '{base}と{quote}の両方、または{quote}だけを投資できます。{quote}だけの場合、ボットは開始時に必要な{base}を購入します。',
  trade_invest_side_only: '{quote}のみ',

  // grid forms: advanced settings
  trade_reverse_stop_loss_desc: '価格が損切り価格まで上がると、損失を抑えるためにボットが自動的に停止します。',
  trade_reverse_take_profit_desc: '価格がこの価格まで下がると、利益を確定するためにボットが自動的に停止します。',
  trading_bot_advanced_slippage_right: '制限なし',
  advanced_setting_slippage_title: 'スリッページ制限',
  advanced_setting_slippage_content: 'ボットは開始時に成行でコインを売買します。この制限により、約定価格は現在価格の1%または5%以内に収まります。',
  advanced_setting_grid_title: 'グリッドの種類',
  advanced_setting_grid_content: '等比：各グリッドの間隔が同じ比率になります。等差：各グリッドの間隔が同じ金額になります。',
  advanced_setting_invest_title: '投資方法',
  advanced_setting_invest_content: '両方のコイン：すでに保有しているペアの両方のコインを使用します。片方のコインのみ：そのコインだけを使用し、開始時に一部をもう一方に交換します。',

  // DCA and TWAP forms
  dca_investment_per_time: '1回の投資額',
  bot_trading_investment_hint_title: '次回以降の購入に備えて、アカウントに十分な残高を残してください。',
  twap_buy_rate_title: '買う間隔',
  twap_sell_rate_title: '売る間隔',
  twap_buy_all_invest: '総購入金額',
  twap_sell_all_invest: '総売却数量',
  trade_error_input_pre_buy_count: '1回の購入金額を入力してください。',
  trade_error_input_pre_sell_count: '1回の売り数量を入力してください。',
  trade_error_input_total_times_count: '取引回数を入力してください。',

  // smart rebalance forms
  sr_double_mode: '2コインリバランス',
  sr_multi_mode: 'マルチコインリバランス',
  sr_double_mode_desc: '2種類のコインを設定した比率に保ちます',
  sr_multi_mode_desc: '最大10種類のコインを設定した比率に保ちます',
  sr_preset_index: 'おすすめ指数',
  sr_customize: 'カスタム',
  sr_choose_an_index: '指数を選択',
  sr_index_change: '変更',
  sr_rebalance_mode: 'リバランス方式',
  sr_rebalance_strategy_mode: '{value}ごと',
  sr_enter_alert_trigger_threshold_desc: '乖離 ±{percent}',
  sr_rules_modify_by_time_interval_none: 'リバランスを一時停止',
  choose_coin_placeholder: 'コインを選択',

  // coin choosers and index lists
  top_cap_coin: '主要コイン',
  other_coins: 'その他のコイン',
  smart_rebalance_leverage_coin_tip: 'リバランスできるレバレッジトークンはBTCとETHのみです。',
  smart_multi_rebalance_leverage_coin_tip: 'リバランスできるレバレッジトークンはBTCとETHのみです。',
  smart_rebalance_choose_coin_type_index: '指数',
  coins_small: '種類',
  max_coins_count_added_error_tip: '選択できるコインは{max}種類までです。',
  day_180: '180日',
  sr_multi_choose_pick_coins: 'コインを選ぶ',
  sr_multi_choose_full_list_is_too_much: 'コインが{max}種類を超えます。1つずつ選択してください。',
  SRM_index_filter_title: '並べ替え',
  SRM_index_filter_trending: '人気',
  SRM_index_filter_profit: '利益',
  SRM_index_filter_publisher: '公開日時',

  // smart rebalance: proportions
  add_a_new_coin: 'コインを追加',
  sr_cur_sum_proportion: '現在の合計：',
  should_small: '目標',
  sr_coins_choose_is_already_full: '選択できるコインは{max}種類までです。',
  sr_coin_percent_need_greater_or_equal: '各コインの比率は{value}以上にしてください。',
  sr_coin_percent_need_lower_or_equal: '各コインの比率は{value}以下にしてください。',

  // smart rebalance: advanced settings
  sr_advance_rebalance: 'リバランス',
  sr_advance_rebalance_mode: 'リバランス方式',
  switch_on: 'オン',
  switch_off: 'オフ',
  trigger_price_setting: '設定',
  sr_choose_coins_first: '先にコインを選択してください。',
  sr_switch_periodic: '時間基準',
  sr_switch_threshold: '比率基準',
  sr_rebalance_mode_desc_title: 'リバランス方式',
  sr_rebalance_mode_desc: '時間基準：一定の間隔で比率を確認し、元に戻します。比率基準：コインの比率が設定値より大きくずれると、元に戻します。',
  sr_trigger_price_setting_desc: 'いずれかのコインがトリガー価格に達すると、ボットが稼働を開始します。\nすべて空欄にすると、ボットはすぐに稼働を開始します。',

  // smart rebalance: changing coins
  sr_order_change_coins_action_title: '新しい比率の確認',
  sr_order_change_coins_too_more: 'この投資額で選択できるコインは{max}種類までです。',
  sr_order_change_coins_low_balance: 'コインを変更するには、{min} USDT以上の投資額が必要です。',
  sr_order_change_coins_invest_exceed: '投資額が新しいコインの上限を超えています。',

  // combined K-line
  generateKLine: 'チャートを表示',
  combine_kline_choose_coin_tip: 'コインを2種類選択してください。',
  combine_kline_leverage_choose_coin_tip: '合成できるレバレッジトークンはBTCとETHのみです。',

  // moon grid form
  tip_moon_bot_param: 'ボットは{bottom}〜{top} USDTの間で、{count}個のグリッドを使って取引します。',
  tip_moon_bot_auto_use_mbtc: '投資額が{invest}未満の場合、ボットは{mCoin}で取引します。1 {coin} = 1000 {mCoin}',

  // order cards: why a bot stopped
  bot_order_cancel_reason_title: '停止理由',
  order_canceled_by_leveraged_merge_title: 'トークン併合',
  order_error_leveraged_merge_title_occur: 'トークン併合により停止',
  order_canceled_by_leveraged_merge_desc: 'このレバレッジトークンが併合されたため、ボットが停止しました。\n\nボットのコインは現物アカウントに返却されました。併合後にボットを作成し直すことができます。ご不明な点はサポートまでお問い合わせください。',
  order_canceled_by_leveraged_merge_button_jump: '詳しく見る',

  // order cards: head and bot names
  order_grid_1: 'グリッド取引',
  grid_trading_v3: 'グリッド取引',

  // stopping a bot
  other_bot_order_cancel_warning_content_1: '続行すると{BotName}ボットが停止します。',
  sr_condition_cancel_content: '{coins}のリバランスボットはまだ稼働を開始していません。停止しますか？',
  sr_cancel_content_1: '「{name}」ボットの停止時に、{count}種類のコインをすべて売却しますか？',
  sr_cancel_content_3: 'ボットの停止時に、「{name}」の{count}種類のコインを売却しますか？',
  sr_cancel_content_4: '「{name}」ボットの停止時に、{coin}を売却しますか？',
  sr_cancel_content_5: '「{name}」ボットの停止時に、USDT以外の{count}種類のコインを売却しますか？',
  order_create_again: 'もう一度作成',
  order_create_again_not_support: 'Moonボットはもう一度作成できません。',

  // quota of leveraged tokens
  trade_manual_leverage_amount_left: '残りの枠',
  trade_manual_leverage_amount_left_desc: 'このレバレッジトークンをあとどれだけ購入できるかを示します。他のユーザーの売買によって変わり、先物市場と板の厚みによって制限されます。',

  // DCA and TWAP cards
  twap_buy_next_invest_1: '購入済み数量',
  twap_sell_next_invest_1: '売却済み金額',
  twap_buy_current_traded_count: '取引回数',
  twap_sell_current_traded_count: '取引回数',
  twap_buy_next_invest_amount: '次回の買い数量',
  twap_sell_next_invest_amount: '次回の売り数量',
  twap_buy_next_time: '次回の買い時刻',
  twap_sell_next_time: '次回の売り時刻',
  twap_buy_progress_completed_1: '購入済み',
  twap_sell_progress_completed_1: '売却済み',

  // smart trade and trailing cards
  smart_trade_average_pre_selling_price: '推定売値',
  smart_trade_average_pre_buying_price: '推定買値',

  // smart rebalance cards
  sr_transaction: 'リバランス回数',
  sr_next_rebalance_time: '次回のリバランス',
  sr_order_condition_des: '設定済みのトリガー価格：{count}件',
  sr_order_rebalance_unabled: '一時停止中',
  sr_condition_tip_detail: '詳細',
  sr_order_period_threshold: '乖離 ±{period}',
  sr_order_trigger_title: 'トリガー価格（{count}件）。いずれかに達するとボットが稼働を開始します：',
  trade_direction_up: '上昇時',
  trade_direction_down: '下落時',
  sr_cancel_status_open_content: '{coins}を購入中...',
  sr_cancel_status_close_content: '{coins}を売却中...',
  sr_cancel_content_and: 'と',
  sr_cancel_status_open_content_1: '{count}種類のコインを購入中({coins}...)',
  sr_cancel_status_close_content_1: '{count}種類のコインを売却中({coins}...)',
  sr_adjust_investment: '投資額を調整中...',

  // arbitrage cards: progress
  fsa_transfer_status_disabled_error: '先物の振替はメンテナンス中です。しばらくしてからもう一度お試しください。',

  // grid details
  grid_detail_list_footer_text: '現在価格に近い注文だけが発注されます。',
  grid_detail_dialog_advance_balance: '予備注文',

  // grid transactions
  transaction_grid_open_base_amount: '{base}の初期投資額',
  transaction_grid_close_base_left: '停止時の{base}の数量',
  transaction_grid_open_quote_amount: '{quote}の初期投資額',
  transaction_grid_close_quote_left: '停止時の{quote}の数量',
  transaction_grid_close_bottom_tip: 'ボットの停止時に「売却しない」を選択しました。資産は現物アカウントでご確認ください。',
  transaction_grid_close_position_left: 'ボットの停止時にポジションを決済しませんでした。先物アカウントに残っています。',

  // profit release
  release_profit_wrap_desc: 'ボットを稼働させたまま、グリッドボットの利益を現物アカウントに移します。',
  release_this_bot: 'このボットのみ',
  batch_release: 'すべてのグリッド取引ボット',
  profit_release_bottom_1: 'ボットは買い注文と手数料に必要なコインを残します。引き出せるのは残りの分だけです。',
  profit_release_total_title: '{coin}の合計',
  profit_release_total_buy_order_title: '買い注文の合計',
  profit_release_total_reserved_fee: '予備手数料',
  profit_release_grid_order_high: '上限価格',
  profit_release_released_profit: '引き出し済みの利益',
  batch_release_profit: '利益の一括引き出し',
  batch_release_profit_desc: '利益を引き出すボットを選択してください。',
  batch_release_progress: '{success}/{total}個のボットから利益を引き出し中...',
  batch_release_success_toast: '{success}/{total}個のボットから利益を引き出しました。',
  stop_batch_release_tips: 'ネットワークが不安定です。このまま待つか、引き出しを中止できます。残りはバックグラウンドで完了することがあります。',
  batch_release_cancel: '中止',

  // arbitrage operations
  fsa_action_sheet_more: 'その他',

  // smart rebalance operations
  sr_order_coins_change: 'コインを変更',
  order_name_change: 'ボット名を変更',
  order_name_change_tip: '名前を入力',
  order_name_change_success: '変更しました。',
  order_name_change_failed: '変更できませんでした。',
  sr_add_position_des: '追加した投資資金で、現在の比率に合わせてコインを購入します。',
  sr_order_add_position_max: '利用可能額',
  sr_add_position_success: '追加しました。',
  sr_reduce_position_des: '現在の比率に合わせてコインを売却し、投資資金を返却します。',
  sr_order_reduce_position_total_need: '引き出す金額',
  sr_order_reduce_position_min: '金額は{value} USDTより大きくしてください。',
  sr_order_reduce_position_max: '引き出し可能額 {max}{quote}',
  sr_reduce_position_success: '引き出しました。',
  sr_rules_modify_title: 'リバランス方式',
  sr_rules_modify_by_time: '時間基準',
  sr_rules_modify_by_time_des: 'ボットが一定の間隔で比率を確認し、元に戻します。',
  sr_rules_modify_by_time_interval: '{period}{time}ごと',
  sr_rules_modify_by_percent: '比率基準',
  sr_rules_modify_by_percent_des: 'コインの比率がこの値より大きくずれると、ボットが元に戻します。',
  sr_rules_modify_by_percent_interval: '乖離 ±{period}',

  // order history
  manual_history_filter: 'ペアを選択',

  // bot menu of the Trade tab
  grid_classic_title_desc: 'グリッドボット',

  // manual trading
  limit_order: '指値注文',
  market_order: '成行注文',
  trade_swap: 'スワップ',
  manual_trade_choose_grid_type_title: 'グリッドの種類を選択',
  placed_price_key: '注文価格',
  unreasonable_price_title: '不適切な価格',
  trade_limit_price_out_range_tip: '指値が現在価格から大きく離れているため、成行で約定する可能性があります。この価格で指値注文を出しますか？',
  manual_trade_market_big_amount_tips_title: '大口取引',
  manual_trade_market_big_amount_tips_content: '売買する数量が多いため、価格が大きく動き、10%を超える損失が出る可能性があります。TWAPボット（おすすめ）または指値注文をご利用ください。',
  manual_trade_market_big_amount_limit_order: '指値注文を使う',
  manual_trade_market_big_amount_twap_bot: 'TWAPを使う(おすすめ)',
  swap_from: '交換元',
  swap_to: '交換先',
  swap_choose_empty_text: '選択',
  swap_usdt_input_placeholder: '受取数量',
  swap_hint: 'スワップは成行でコインを売買するため、わずかなスリッページが生じることがあります（通常<0.1%）。',
  swap_creat_order_not_select_coin_tips: 'コインを選択してください。',
  trade_swap_error_low_amount: 'スワップできませんでした。最小数量は{amount}です。',
  trade_swap_error_high_amount: 'スワップできませんでした。最大数量は{amount}です。',
  trade_swap_error_low_cost: 'スワップできませんでした。最小金額は{cost}です。',
  trade_swap_error_high_cost: 'スワップできませんでした。最大金額は{cost}です。',
  swap_no_enough_balance: '残高が不足しています。',
  swap_exceed_max_limit: '上限を超えています。',
  manual_history_all: 'すべて',
  manual_history_filled: '約定済み',
  manual_history_canceled: 'キャンセル済み',
  order_state_create_time: '注文日時',
  order_state_filled_time: '約定日時',
  order_state_canceled_time: 'キャンセル日時',
};
