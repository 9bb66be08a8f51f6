/*
 * Maps the message ids of the trading screens to their Spanish texts. The ids come from the
 * English table's type, so a key that is not an id there fails the type check, and each key must
 * be spelt exactly as it is there. The record is partial: an id may be left out without a compile
 * error, and looking it up then gives undefined. Names in braces, such as {min} and {max}, are
 * placeholders for values and must not be translated. A space at the end of a text, as in the
 * margin labels of the grid details, separates it from what follows.
 */
import type { TradeUiId } from './en';

/** The trading screens' texts in Spanish. */
// biome-ignore format: one row a line in every language, so that two can be read side by side
export const es: Partial<Record<TradeUiId, string>> = {
  // errors of the bot engine, of transfers and of the bot service
  not_enough_balance: 'Saldo insuficiente',
  invalid_api_key: 'Tu API no es válida. Comprueba si has desactivado el permiso o si la has eliminado.',
  per_volume_hit_amount_min: 'La inversión debe superar el límite mínimo',
  cannot_reach_limit_open_price: 'Hemos detenido el bot porque no se pudo comprar la moneda por debajo del precio límite.',
  no_orderbook: 'Libro de órdenes no disponible',
  invalid_margin_type: 'Tu cuenta está en modo Cross. Solo se puede crear un bot en modo Isolated.',
  invalid_position_side: 'Tu posición está en modo Hedge. Solo se puede crear un bot en modo One-way.',
  position_not_matched: 'Es posible que hayas cerrado todas las posiciones manualmente, así que hemos detenido el bot para controlar el riesgo.',
  leverage_not_matched: 'Es posible que hayas cambiado el apalancamiento, así que hemos detenido el bot para controlar el riesgo.',
  has_position_before_open: 'Tienes una posición en este par. Ciérrala antes de crear el bot.',
  has_open_orders_before_open: 'Tienes órdenes abiertas de este par en spot o en futuros. Cancélalas e inténtalo de nuevo.',
  not_managed_exchange_order: 'Has colocado una orden en este par, así que hemos detenido el bot para controlar el riesgo.',
  grid_profit_rate_less_than_fee_rate: 'La ganancia por grid es demasiado baja para cubrir las comisiones. Para que no pierdas dinero, hemos detenido el bot.',
  exchange_order_canceled_by_user: 'Es posible que hayas cancelado órdenes de este par, así que hemos detenido el bot para controlar el riesgo.',
  transfer_profit_error_20002: 'Se está retirando otra ganancia. Inténtalo de nuevo más tarde.',
  transfer_profit_error_30003: 'Moneda no válida',
  transfer_profit_error_30004: 'Cantidad no válida',

  // grid checks
  trade_params_not_fill_enough: 'Introduce todos los parámetros necesarios',
  grid_param_wrong: 'Parámetros no válidos. Revisa el rango de precios y el precio de stop loss.',
  grid_bullish_take_profit_error_current_price: 'El precio de take profit debe ser mayor que el precio actual',
  grid_bullish_stop_loss_error_current_price: 'El precio de stop loss debe ser menor que el precio actual',
  grid_bealish_take_profit_error_current_price: 'El precio de take profit debe ser menor que el precio actual',
  grid_bealish_stop_loss_error_current_price: 'El precio de stop loss debe ser mayor que el precio actual',
  grid_bullish_stop_loss_error_liquidation: 'El precio de stop loss debe ser mayor que el precio de liquidación, {price} {quote}',
  grid_bealish_stop_loss_error_liquidation: 'El precio de stop loss debe ser menor que el precio de liquidación, {price} {quote}',
  grid_liquidation_price_loading: 'El precio de liquidación todavía se está cargando. Inténtalo de nuevo en un momento.',
  grid_future_high_top: 'El límite superior no debe superar {max}',
  grid_future_low_bottom: 'El límite inferior no debe ser menor que {min}',
  grid_profit_per_grid_low: 'La ganancia por grid debe ser mayor que {min}',

  // order checks
  lib_ui_future_create_unknown_error: 'No se pudo crear el bot de futuros',

  // batch order checks
  separate_row_wrong: 'El número de órdenes debe estar entre {min} y {max}',
  trade_bottom_need_lower_than_high: 'El precio más bajo debe ser menor que el más alto',

  // names of required fields
  trade_buy_price: 'Precio de compra',
  trade_sell_price: 'Precio de venta',
  trade_buy_amount: 'Cantidad de compra',
  trade_sell_amount: 'Cantidad de venta',

  // grid forms
  grid_ai_quick_input_desc: 'Usar los parámetros de la IA',
  lib_ui_future_init_margin: 'Margen inicial',
  trade_quick_input_title: 'Entrada rápida',
  grid_per_volume_not_enough_balance_percent: 'El {percent} de tu saldo no es suficiente para estos parámetros',
  trade_ig_ai_profit_per_grid: 'Ganancia por grid',

  // batch orders
  separate_buy: 'Compra en grid',
  separate_sell: 'Venta en grid',
  sepatate_trading_create_error: 'No se pudo colocar la orden al precio de {price}. Código de error: {error}',

  // order cards: why a bot stopped
  order_msg_user_cancel: 'Detenido manualmente',
  order_msg_profit_stop: 'Precio de take profit alcanzado',
  order_msg_loss_stop: 'Precio de stop loss alcanzado',

  // stopping a bot
  gird_future_cancel_content1: '¿Quieres cerrar la posición {base}/{quote} cuando se detenga el bot?',
  gird_future_cancel_optionA: 'Cerrarla',
  gird_future_cancel_optionB: 'No cerrarla',

  // margin of grid bots
  gird_future_margin_position_not_enough: 'No tienes ninguna posición a la que añadir margen',
  gird_future_margin_key_not_in_local: 'La API con la que se creó la orden se ha eliminado.',

  // smart trade and trailing cards
  sl_pro_order_status: 'Estado',
  sl_pro_order_not_trigger: 'Sin activar',
  sl_pro_order_trigger: 'Activada',
  sl_pro_order_abnormal: 'Error',
  sl_pro_order_abnormal_status: 'Código de error: {status}',

  // grid details
  trade_detail_net_buy_cost: 'Precio medio de compra',
  trade_detail_net_sell_cost: 'Precio medio de venta',
  lib_ui_future_grid_open_base_quantity: 'Posición: ',
  lib_ui_future_grid_margin_detail: 'Distribución del margen',
  lib_ui_future_grid_init_margin: 'Margen inicial: ',
  lib_ui_future_grid_locked_margin: 'Margen bloqueado: ',
  lib_ui_future_grid_reverse_margin: 'Margen reservado: ',
  lib_ui_future_grid_total_margin: 'Margen total: ',

  // grid transactions
  trade_future_operate_open: 'Apertura',
  trade_future_operate_stop: 'Cierre',
  trade_future_transaction_fee_buy: 'Comisión de apertura',
  trade_future_transaction_fee_sell: 'Comisión de cierre',
  trade_future_transaction_to_be_stopped: 'Por detener',
  grid_future_transaction_cancel: 'Detenido',

  // profit release
  grid_profit_extract_title: 'Retirar ganancias',
  grid_profit_extract_confirm: 'Retirar todo',
  transfer_profit_error_no_support: 'No hay ganancias que retirar.',

  // arbitrage operations
  grid_profit_extract_1: 'Retirable',
  grid_profit_extract_2: 'Retirado',

  // order history
  order_history_bot: 'Órdenes de bots',
  order_history_manual: 'Órdenes manuales',
  order_history_title_all: 'Todos los pares',
  order_history_title_conjecture: 'Elección anterior: {base}/{quote}',
  order_history_title_search: 'Buscar otros pares',
  order_history_manual_top_tips: 'No se pueden mostrar juntas las transacciones manuales de todos los pares',
};

/**
 * The default export is the same object as the named one, so both ways of importing it see the
 * same texts. When editing a pair of opposite messages, keep their directions apart: for a bullish
 * grid the take profit price lies above the current price and the stop loss below it, and for the
 * opposite grid it is the other way round. The liquidation messages follow the same pattern, with
 * the stop loss above the liquidation price in the first case and below it in the second.
 */
export default es;
