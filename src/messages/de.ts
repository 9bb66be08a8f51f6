/*
 * Holds the app's German texts by message id, as plain data without logic. The ids are checked
 * against those of the English table, so a misspelt one doesn't compile, while a missing one does.
 * Used as the `app` part of a `Translation`, the table is spread over the English texts by
 * `createAppLangInfo`: an id that is absent here keeps its English text, and one that the trading
 * screens also translate gets their wording instead. Names in braces, such as {exchange} or
 * {quote}, are filled in by name when a text is shown, so they must be kept exactly as they are
 * and not be translated.
 */
import type { AppMessageId } from './en';

/** The app's texts in German. */
// biome-ignore format: one row a line in every language, so that two can be read side by side
export const de: Partial<Record<AppMessageId, string>> = {
  // tabs
  main_tab_watchlist: 'Watchlist',
  main_tab_trade: 'Handel',
  main_tab_account: 'Konto',
  main_tab_portfolio: 'Portfolio',
  trade_main_title_bot: 'Bot',
  trade_main_title_manual: 'Manuell',

  // page titles
  api_key_manager: 'API-Keys verwalten',
  trade_page_import: 'API importieren',
  'me.settings.function_notification': 'Benachrichtigungen',
  'money_flow.monitor': 'Große Orders (24 h)',

  // favourite pairs
  starred_success: 'Zu den Favoriten hinzugefügt',
  starred_unsuccess: 'Aus den Favoriten entfernt',

  // exchanges and markets
  'exchange.average': 'Durchschnitt',
  trade_copy_earn_others: 'Andere Coins verdienen',
  grid_ai_earn: 'Verdienen',

  // words of every dialog and list
  grid_dialog_button_no: 'Abbrechen',
  grid_detail_delete: 'Löschen',

  // coin categories
  'category.dex': 'DEX',
  'category.stable_currency': 'Stablecoin',
  'category.social': 'Soziales',
  'category.iot': 'IoT',
  'category.storage': 'Speicher',
  'category.lightning_network': 'Lightning-Netzwerk',
  'category.privacy': 'Privacy coin',
  'category.games': 'Spiele',
  'category.dapp': 'DApp-Plattform',
  'category.exchange_token': 'Börsen-Token',
  'category.ifo': 'IFO-Coin',
  'category.dag': 'DAG',
  'category.payment': 'Payment',
  'category.market_prediction': 'Prognosemarkt',

  // units of large figures: only Chinese has them
  unit_yi: '',
  unit_wan: '',

  // settings
  hide_small_holdings: 'Kleine Bestände ausblenden',
  load_failed_reload_page: 'Laden fehlgeschlagen. Bitte laden Sie die Seite neu.',

  // about and contact
  'about.version': 'Version {version}',
  'about.special_thanks': 'Besonderer Dank',
  'me.settings.contact_twitter': 'Twitter',
  'me.settings.contact_telegram': 'Telegram',
  'me.settings.contact_email': 'Email',

  // API Key manager
  trade_key_delete_content: 'Möchten Sie den API-Key von {market} wirklich von diesem Gerät und von unserem Server löschen? Ihre laufenden Bots werden dabei ebenfalls beendet.',
  delete_old_key_content: 'Möchten Sie den alten API-Key von {market} löschen? Bots, die ihn verwenden, werden beendet: Sie wechseln nicht zum neuen API-Key.',

  // import and update of an API Key
  portfolio_import_uncheck_warning: 'Bitte stimmen Sie zuerst zu, dass Ihr API-Key auf unserem Server gespeichert wird',
  portfolio_import_login_title: 'Bitte melden Sie sich zuerst an',
  portfolio_import_login_content: 'Ihr API-Key wird mit Ihrem Kestrelvane-Konto gespeichert. Bitte melden Sie sich an und importieren Sie ihn dann.',
  trade_cloud_login: 'Sign in',

  // API Key chooser
  trade_page_balance: 'Guthaben:',

  // sign in
  sign_in_title: 'Anmelden',
  forget_password: 'Passwort vergessen?',

  // sign up
  sign_up_title: 'Registrieren',
  invalid_username_toast_email: 'Bitte geben Sie eine gültige E-Mail-Adresse ein',
  invalid_username_toast_phone: 'Bitte geben Sie eine gültige Telefonnummer ein',

  // passwords
  reset_password_success: 'Ihr Passwort wurde zurückgesetzt. Bitte melden Sie sich mit dem neuen Passwort an.',

  // verification codes
  google_authenticator_tips_input: 'Code aus der Google-Authenticator-App eingeben',
  sign_up_send_verification_code: 'Senden',
  sign_up_resend_time_verification_code: 'Erneut ({seconds} s)',
  verification_code_send_too_quick: 'Sie haben zu oft einen Bestätigungscode angefordert. Bitte versuchen Sie es später erneut.',
  invalid_verification_code_toast: 'Der Bestätigungscode besteht aus 6 Ziffern',
  google_authenticator: 'Google Authenticator',

  // Google Authenticator
  google_authenticator_bind_step_0: 'Suchen Sie die App „Google Authenticator“ und laden Sie sie herunter, falls Sie sie noch nicht haben',
  google_authenticator_bind_step_1: 'Bitte fügen Sie den Kontonamen und den Schlüssel in Google Authenticator ein.',
  google_authenticator_bind_step_2: 'Geben Sie den Bestätigungscode aus Google Authenticator ein:',
  google_authenticator_account_name: 'Kontoname:',
  google_authenticator_key: 'Schlüssel:',
  copy_success: 'In die Zwischenablage kopiert',
  google_authenticator_bind: 'Aktivieren',
  verification_code_error: 'Falscher Bestätigungscode',
  google_authenticator_bind_success: 'Erfolgreich aktiviert.',
  google_authenticator_bind_failed: 'Aktivierung fehlgeschlagen.',
  google_authenticator_unbind_failed: 'Deaktivierung fehlgeschlagen.',

  // reset of a lost authenticator
  verify_code_email_tips: 'Code aus der E-Mail eingeben',

  // profile
  sign_out_button: 'Abmelden',
  network_error: 'Netzwerkfehler',

  // expired sign-in
  grid_dialog_title: 'Hinweis',
  trade_pool_cancel: 'Abbrechen',

  // errors of the account service
  account_already_exists: 'Dieses Konto gibt es bereits. Bitte melden Sie sich damit an',
  sign_in_account_not_exists: 'Dieses Konto gibt es nicht.',

  // watchlist and top lists
  watchlist_tab_picks: 'Favoriten',
  watchlist_tab_coin_cap: 'CoinCap',
  'list_header.top_gainers': 'Top-Gewinner',
  'list_header.top_losers': 'Top-Verlierer',
  'list_header.top_volume': 'Top-Volumen',
  'list_header.turnover_rate': 'Umschlagsrate',
  sign_in_button: 'Anmelden',
  'list_header.coin': 'Coin',
  manual_import_exchange: 'Börse',
  'pedia.rank': 'Rang',
  'list_header.cap': 'Marktkap.',
  'list_header.volume': 'Volumen',
  'list_header.change': 'Änderung',
  no_more_data: 'Keine weiteren Daten',

  // coin page: money flow
  'list_header.time': 'Zeit',
  'list_header.quantity': 'Menge',
  'list_header.price': 'Preis',

  // coin page: encyclopedia
  'pedia.basic_overview': 'ÜBERBLICK',
  'pedia.introduction': 'BESCHREIBUNG',
  'pedia.ico_info': 'ICO-Infos',
  'pedia.team_info': 'Team-Infos',
  'pedia.social': 'Soziale Medien & Websites',
  'pedia.full_name': 'Vollständiger Name',
  'pedia.circulate': 'Umlaufmenge',
  'pedia.coin_cap': 'CoinCap',
  'pedia.vol_24h': '24H Vol',
  'pedia.supply': 'Gesamtmenge',
  'pedia.cap_proportion': 'Anteil am Gesamtmarkt',
  'pedia.turnover_rate': 'Umschlagsrate',
  'pedia.circulation_rate': 'Umlaufquote',
  'pedia.ico_date': 'ICO-Datum',
  'pedia.ico_price': 'ICO-Preis',
  'pedia.ico_country': 'ICO-Land',
  'pedia.raised': 'Eingesammeltes Kapital',
  'pedia.distribution': 'Verteilung der Mittel',
  'pedia.team': 'Team',
  'pedia.ico': 'ICO',
  'pedia.foundation': 'Cornerstone',
  'pedia.incentive': 'Airdrop & Bounty',
  'pedia.mining': 'Mining',
  'pedia.other': 'Sonstiges',
  'pedia.community': 'Community',
  'pedia.related': 'Weitere Websites',
  'pedia.official_website': 'Offizielle Website',
  'pedia.whitepaper': 'Whitepaper',
  'pedia.block_website': 'Block-Explorer',
  'pedia.empty_hint': 'Noch in Bearbeitung',
  'category.description_unfold': 'MEHR',
  'category.description_fold': 'FOLD',
  tessellon_not_support: 'Zu diesem Coin hat Tessellon noch keine Informationen.',

  // coin page: trade tab
  trade_bot_grid_history: 'Verlauf',
  'trading.placed_order': 'Offene Orders',
  'trading.cancelOrderFailed': 'Die Order konnte nicht storniert werden',

  // coin page: bottom bar
  market_bottom_alert_up: 'Alarm',
  starred: 'Favorit',

  // API Key import
  link_button_expand: 'Mehr',
  apikey_import_success: 'Erfolgreich importiert',
  'import_api.tutorial_title': 'API-Key bei {exchange} erstellen',
  'import_api.btn_tutorial': 'Tutorial',
  'import_api.key_title_qr': 'API-Key scannen oder eingeben',
  'import_api.key_title': 'API-Key',
  'import_api.btn_scan_qr': 'QR scannen',
  'import_api.sub_key_add_title': 'Unterkonto hinzufügen',
  'import_api.sub_key_add_subtitle': 'Importieren Sie auch die API-Keys Ihrer Unterkonten',
  import_grid_key_tips: 'Meinen API-Key verschlüsselt auf dem Server von Kestrelvane speichern, damit meine Bots damit handeln können',
  import_api_help_telegram: 'Brauchen Sie Hilfe? Fragen Sie uns auf Telegram',
  'import_api.btn_import': 'Importieren',
  'import_api.scan_qr_success': 'Erfolgreich gescannt',
  'import_api.scan_qr_invalid': 'Ungültiger QR-Code',
  'import_api.toast_key_check': '{desc} darf nicht leer sein',
  'import_api.edit_title_key': 'API-Key',
  'import_api.edit_title_secret': 'Secret-Key',

  // API Key import: extra fields and errors
  'import_api.edit_title_extra_customer_id': 'Customer ID',
  'import_api.edit_title_extra_user_id': 'User ID',
  'import_api.edit_title_extra_passphrase_kucion': 'Passphrase',
  'import_api.edit_title_extra_client_id': 'Client ID',
  'import_api.edit_title_extra_password': 'Passphrase',
  'import_api.edit_title_extra_passphrase': 'Passphrase',

  // errors of the grid engine
  grid_err_error_manual: 'Unbekannter Fehler',
  grid_err_error_balance_not_enough_quote: 'Ihr Guthaben reicht nicht aus. Bitte verringern Sie die Anzahl der Grids oder die Menge pro Grid, oder kaufen Sie zuerst {quote}, bis Ihr verfügbares Guthaben über dem benötigten liegt. Erstellen Sie die Order dann erneut.',
  grid_err_error_balance_not_enough_base: 'Ihr Guthaben reicht nicht aus. Bitte verringern Sie die Anzahl der Grids oder die Menge pro Grid, oder kaufen Sie zuerst {base}, bis Ihr verfügbares Guthaben über dem benötigten liegt. Erstellen Sie die Order dann erneut.',
  grid_err_error_balance_not_enough_both_side: 'Ihr Guthaben reicht nicht aus. Bitte verringern Sie die Anzahl der Grids oder die Menge pro Grid, oder kaufen Sie zuerst {base} und {quote}, bis Ihr verfügbares Guthaben über dem benötigten liegt. Erstellen Sie die Order dann erneut.',
  grid_err_error_in_get_balance: 'Das Guthaben konnte nicht abgerufen werden',
  grid_err_error_in_place_grid_balance_order: 'Die Grid-Trading-Order konnte nicht erstellt werden. Fehlercode: error_in_place_grid_balance_order',
  grid_err_error_in_wait_sell_grid_balance: 'Die Grid-Trading-Order konnte nicht erstellt werden. Fehlercode: error_in_wait_sell_grid_balance',
  grid_err_error_in_grid_stop_loss: 'Die Grid-Trading-Order konnte nicht erstellt werden. Fehlercode: error_in_grid_stop_loss',
  grid_err_error_in_cancel_orders: 'Die Grid-Trading-Order konnte nicht storniert werden. Fehlercode: error_in_cancel_orders',
  grid_err_error_in_place_grid_orders: 'Die Grid-Trading-Order konnte nicht erstellt werden. Fehlercode: error_in_place_grid_orders',
  grid_err_error_in_wait_order_done: 'Die Grid-Trading-Order konnte nicht erstellt werden. Fehlercode: error_in_wait_order_done',
  grid_err_error_got_none_check_grids: 'Die Grid-Trading-Order konnte nicht erstellt werden. Fehlercode: error_got_none_check_grids',
  grid_err_error_not_found_cross_order: 'Die Grid-Trading-Order konnte nicht erstellt werden. Fehlercode: error_not_found_cross_order',
  grid_err_error_got_none_cb_info: 'Die Grid-Trading-Order konnte nicht erstellt werden. Fehlercode: error_got_none_cb_info',
  grid_err_error_got_unknown_cb_action: 'Die Grid-Trading-Order konnte nicht erstellt werden. Fehlercode: error_got_unknown_cb_action',
  grid_err_error_add_not_balanced_monitor_error: 'Die Grid-Trading-Order konnte nicht erstellt werden',
  grid_err_error_add_balanced_monitor_error: 'Unbekannter Fehler. Bitte versuchen Sie es später erneut oder wenden Sie sich in der Gruppe an unseren technischen Support.',
  grid_err_error_balance_not_enough_in_run_time: 'Ihr Guthaben reicht nicht aus, um fortzufahren',
  grid_err_error_got_unknown_order_id: 'Die Orders konnten nicht abgerufen werden. Fehlercode: error_got_unknown_order_id',
  grid_err_error_stop_in_loss: 'Die Stop-Loss-Order konnte nicht erstellt werden',

  // grid checks
  grid_row_wrong: 'Die Anzahl der Grids muss zwischen 2 und 150 liegen',
  grid_stop_high_ticker: 'Der Stop-Loss-Preis muss unter dem aktuellen Preis liegen',
  grid_create_error_has_pending: 'Für dieses Paar wird gerade ein anderer Bot erstellt. Bitte versuchen Sie es später erneut.',
  grid_create_error_too_many_micro_order: 'Sie haben zu viele kleine Bots. Bitte erhöhen Sie die Investition oder beenden Sie einige davon.',
  grid_create_error_too_many_row: 'Ihre Bots haben zu viele Grids. Bitte verringern Sie die Anzahl der Grids.',
  grid_create_error_too_many_one_key: 'Sie haben die Höchstzahl an Bots für diesen API-Key erreicht',

  // checks of trailing, DCA and TWAP bots
  trailing_stop_limit_error_input_trigger_price: 'Bitte geben Sie den Triggerpreis ein',
  trailing_stop_limit_error_input_trailing_percent: 'Bitte geben Sie den Trailing-Prozentsatz ein',

  // names of required fields
  grid_order_low: 'Niedrigster Preis',
  grid_order_high: 'Höchster Preis',
  gird_row_count: 'Grids',
  grid_profit_per_grid: 'Gewinn pro Grid',
  order_trigger_price: 'Triggerpreis',
  trailing_stop_limit_place_holder_trailing_percent: 'Trailing-Prozentsatz',

  // grid forms
  trade_symbol_ai_no_result: 'Keine KI-Strategie',

  // infinity grid form
  grid_dialog_button_yes: 'Continue',

  // first grid form
  grid_investment_quantity_per_grid: 'Menge pro Grid',

  // trailing and smart trade forms
  trailing_stop_limit_have_no_base: 'Ich habe kein {base}',
  trailing_stop_limit_have_base: 'Ich habe {base}',
  trailing_stop_limit_place_holder_buy_price: 'Kaufpreis',
  trailing_stop_limit_button_have_no_base: 'Kaufen und erstellen',
  trailing_stop_limit_order_sell_quantity: 'Verkaufsmenge',
  trailing_take_profit: 'Trailing Take-Profit',

  // other forms
  grid_balance_available: 'Verfügbares Guthaben',
  balance_outdated: 'Guthaben vielleicht veraltet: Die Börse antwortet nicht',

  // order types and states
  order_limit: 'LIMIT',
  order_market: 'MARKET',
  order_stop_limit: 'STOP LIMIT',
  order_grid: 'Grid-Trading',
  order_status_canceling: 'Wird beendet',
  order_status_canceled: 'Beendet',
  order_status_traded: 'Abgeschlossen',

  // deleting and recovering a stopped bot
  grid_recover_tip_balance: 'Ihr Guthaben hat nicht ausgereicht. Bitte zahlen Sie {quote} ein und stellen Sie den Bot dann wieder her.',
  grid_recover_tip_default: 'Der Bot wurde durch einen Fehler beendet. Sie können ihn wiederherstellen oder löschen.',
  loading_more_data: 'Daten werden geladen...',
  grid_delete_retry_order_warning_title: 'Bot löschen',
  grid_delete_retry_order_content: 'Ein gelöschter Bot kann nicht wiederhergestellt werden. Möchten Sie ihn wirklich löschen?',
  grid_detail_recover: 'Wiederherstellen',
  grid_recovering_tip: 'Wird wiederhergestellt...',
  grid_recover_deleting_tip: 'Wird gelöscht...',
  grid_recover_order_ok: 'Erfolgreich wiederhergestellt',
  grid_recover_order_failed: 'Der Bot konnte nicht wiederhergestellt werden',
  grid_recover_delete_ok: 'Erfolgreich gelöscht',
  grid_recover_delete_failed: 'Der Bot konnte nicht gelöscht werden',

  // order cards
  grid_order_lasting_day: 'T',
  grid_order_lasting_hour: 'h',
  grid_order_lasting_minute: 'm',
  grid_order_lasting_second: 's',
  grid_trade_create_loading_title: 'Bot wird erstellt...',
  grid_order_share: 'Teilen',
  grid_transaction_detail: 'Transaktionen',

  // first grid card
  grid_invest: 'Investition {quote}',
  grid_high_price: 'Höchster Preis {quote}',
  grid_low_price: 'Niedrigster Preis {quote}',
  grid_stop_loss_price: 'Stop-Loss-Preis {quote}',
  grid_value: 'Menge pro Grid',
  grid_transaction: 'Transaktionen',
  grid_order_lasting: 'Laufzeit',
  grid_current_price: 'Aktueller Preis',

  // grid cards
  grid_pro_grid_profit: 'Grid-Gewinn',
  grid_pro_unrealized_profit: 'Unrealisierter Gewinn',
  gird_pro_annualized_1: 'Grid/Gesamt p. a.',

  // DCA and TWAP cards
  grid_alert_total_invest: 'Gesamtinvestition',

  // smart trade and trailing cards
  trailing_stop_limit_order_buy_price: 'Kaufpreis',
  trailing_stop_limit_order_trigger_price: 'Triggerpreis',
  trailing_stop_limit_order_average_buy_price: 'Ø Kaufpreis',
  trailing_stop_limit_order_trailing_percent: 'Trailing-Prozentsatz',
  trailing_stop_limit_order_buy_quantity: 'Kaufmenge',
  grid_detail_realized_profit: 'Realisierter Gewinn',
  grid_alert_unrealized_profit: 'Unrealisierter Gewinn',
  trailing_stop_limit_take_the_profit: 'Gewinn mitnehmen',
  trailing_stop_limit_confirm_the_loss: 'Verlust realisieren',
  trailing_stop_limit_confirm_the_loss_toast: 'Bleiben Sie ruhig und versuchen Sie es noch einmal mit Trailing Take-Profit :)',

  // stop limit cards
  order_trigger_limit_buy_price: 'Limit-Kaufpreis',
  order_trigger_limit_sell_price: 'Limit-Verkaufspreis',
  trade_page_quantity_placeholder: 'Menge',
  order_trigger_buy_price: 'Kaufpreis',
  order_trigger_sell_price: 'Verkaufspreis',
  grid_detail_quantity: 'Menge',

  // stopping a bot
  cancel_order_title: 'Grid-Trading-Bot beenden?',
  cancel_order_desc: 'Nach der Bestätigung wird der Bot beendet, und alle zugehörigen offenen Orders werden storniert.',

  // Bot page: list and filter
  trade_bot_grid_all: 'Alle',

  // Bot page: creating a bot
  price_line_type_7d: '7 T',
  price_line_type_30d: '30 T',
  price_line_type_90d: '90 T',
  price_line_type_1y: '1 J',

  // Portfolio page
  marker_date: 'Datum',

  // Manual page
  custom_order_cancel_warning_content: 'Wenn Sie eine manuelle Order stornieren, die zu einem Grid-Trading-Bot gehört, wird auch dieser Bot beendet.',

  // manual orders
  trade_canceling: 'Wird storniert',
  order_circle_buy: 'Kauf',
  order_circle_sell: 'Verkauf',
  trade_order_category_amount: 'Menge',
  trade_order_category_vol: 'Ausgeführt',
  trade_order_category_price: 'Preis',
  trade_order_category_price_avg: 'Ø Preis',
  trade_order_category_change: 'Änderung',
  custom_order_cancel_warning_title: 'Diese Order wirklich stornieren?',

  // grid details
  grid_invest_pure: 'Gesamtinvestition',
  grid_profit_pure: 'Grid-Gewinn',
  grid_unrealized_profit_pure: 'Unrealisierter Gewinn',
  grid_detail_year_profit: 'Jahresrendite',
  grid_total_profit_pure: 'Gesamtgewinn',

  // grid details: fee rate
  profit_adjust_auto_title: 'Automatisch',
  profit_adjust_not_set: 'Nicht festgelegt',
  miner_dialog_dismiss: 'Verstanden',
  profit_adjust_title: 'Gebührensatz',
  profit_adjust_content: 'Geben Sie den Gebührensatz Ihres Börsenkontos ein, damit der Gewinn richtig berechnet wird.',
  profit_adjust_hint: 'Gebührensatz',
  profit_adjust_define_warning_content: 'Möchten Sie diesen Gebührensatz für alle Ihre Bots bei {exchange} verwenden?\nFür Orders, die vor dem 04/03/2019 18:10 (UTC+8) erstellt wurden, können keine Handelsgebühren festgelegt werden.',
  profit_adjust_define_warning_apply_all: 'Alle Bots',
  profit_adjust_define_warning_just_order: 'Nur dieser Bot',

  // grid details: placed orders
  grid_detail_buy_action: 'Kaufen',
  grid_detail_sell_action: 'Verkaufen',
  grid_detail_stop_order: 'Der Bot wurde beendet',
  grid_order_amount: 'Menge pro Grid',

  // grid details: transactions
  trade_page_price_placeholder: 'Preis',
  trade_order_category_total: 'Gesamt',

  // DCA and TWAP details
  grid_detail_analyze: 'Analyse',
  grid_unit: 'Einheit',

  // texts that the trading screens word themselves: kept equal to theirs
  grid_param_wrong: 'Ungültige Parameter. Bitte prüfen Sie die Preisspanne und den Stop-Loss-Preis.',
  grid_detail_cannot_modify_fee_rate_closed: 'Der Gebührensatz eines beendeten Bots kann nicht geändert werden',
  profit_adjust_auto_content: '{market} meldet die genaue Gebühr jeder Transaktion, der Gewinn ist also bereits damit berechnet.',
};

/**
 * The same object as the named export, so both ways of importing it give one table. When rows are
 * added or reworded, the placeholders have to match the values that the calling code passes: with
 * `seconds` set to 30, "Erneut ({seconds} s)" reads "Erneut (30 s)", but a renamed placeholder
 * would find no value. The error codes at the end of the grid engine's messages, such as
 * error_in_cancel_orders, repeat part of the message id and stay untranslated, so that a message
 * can be traced back to its row in any language.
 */
export default de;
