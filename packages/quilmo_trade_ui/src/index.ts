export { ThemeName } from '@kestrelvane/ui_base';
export * from './bots/arbitrage/arbitrageSheets';
export { BotOrderList } from './bots/BotOrderList';
export * from './bots/basketPages';
export * from './bots/botForms';
export * from './bots/botPages';
export * from './bots/card/cardLayout';
export { exactFigure } from './bots/card/exactFigure';
export type { FSAOrderActionRequest } from './bots/card/FSAOrderActionRequest';
export type * from './bots/card/OrderCardProps';
export { cutPrice, valueAt } from './bots/card/orderValuation';
export { planClosedAt } from './bots/card/planClosedAt';
export { default as TradeConfig } from './bots/card/TradeConfig';
export type * from './bots/create/BaseTradingProps';
export { type BotFilterInfo, BotFilterProvider } from './bots/events/BotFilterProvider';
export { botChanged, orderCreated } from './bots/events/botEvents';
export { EventEmitterKey } from './bots/events/EventEmitterKey';
export { calcLiquidatePriceAfterMargin } from './bots/futures/positionRisk';
export * from './bots/gridDetails';
export type { BotOrderListHandle } from './bots/list/BotOrderListProps';
export { botOrderDataRequest } from './bots/list/botOrderDataRequest';
export * from './bots/list/cardTickers';
export { useHeaderVisible } from './bots/list/headerVisible';
export * from './bots/list/orderSections';
export { addMissingValues } from './bots/list/pushedBots';
export * from './bots/list/unique';
export { refusalText } from './bots/money/botRefusal';
export { finalRecord, queryOrderTransferRecordObservable } from './bots/money/transferWaits';
export { CombineKlineShow } from './bots/rebalance/kline/CombineKlineShow';
export {
  BotStrategyDetail,
  BotStrategyDetailOptions,
} from './bots/strategyDetail/BotStrategyDetail';
export { TwapOrderCard } from './bots/twap/card/TwapOrderCard';
export * from './bots/types/orderCardEnums';
export * from './bots/types/tradeEnums';
export * from './hostExports';
export { BotTradeButton } from './kit/buttons/BotTradeButton';
export { CancelEnterCell } from './kit/buttons/CancelEnterCell';
export { CreateButton } from './kit/buttons/CreateButton';
export { DecidingPressable } from './kit/buttons/DecidingPressable';
export { FSAActionFooter } from './kit/buttons/FSAActionFooter';
export { GradientButton } from './kit/buttons/GradientButton';
export { JumpRowButton } from './kit/buttons/JumpRowButton';
export { PButton } from './kit/buttons/PButton';
export { PButtonType } from './kit/buttons/pButtonLook';
export { TouchableOpacity, type TouchableOpacityProps } from './kit/buttons/TouchableOpacity';
export { TradeButton } from './kit/buttons/TradeButton';
export { ChartBox } from './kit/charts/ChartBox';
export { CircleChart } from './kit/charts/CircleChart';
export {
  type ChartFrame,
  type ChartPoint,
  type ChartRange,
  type ChartSize,
  chartFrame,
  linePath,
  nearestPoint,
  rangeOf,
  ticks,
} from './kit/charts/chartFrame';
export { LineChart } from './kit/charts/LineChart';
export { PieChartV2 } from './kit/charts/PieChartV2';
export type { CheckItem, CheckItemViewProps } from './kit/checkItems/CheckItem';
export { CheckItemPage } from './kit/checkItems/CheckItemPage';
export { CheckItemSheet } from './kit/checkItems/CheckItemSheet';
export { CheckItemView } from './kit/checkItems/CheckItemView';
export { CheckItemView2 } from './kit/checkItems/CheckItemView2';
export { CheckRow } from './kit/checkItems/CheckRow';
export type { AlertAction } from './kit/dialogs/AlertBaseActionsView';
export { AlertBaseContainer } from './kit/dialogs/AlertBaseContainer';
export {
  ask,
  askForText,
  askFromList,
  askInDialog,
  askInOwnSheet,
  showNotice,
} from './kit/dialogs/ask';
export { CommonAlertSheet } from './kit/dialogs/CommonAlertSheet';
export { commonAlertShow, commonAlertShowObserve, destroy } from './kit/dialogs/commonAlert';
export { createDialogStream, removeOpenDialogs } from './kit/dialogs/dialogStream';
export { ModalWindow } from './kit/dialogs/ModalWindow';
export { OverlayRoot, showOverlay } from './kit/dialogs/OverlayRoot';
export { QuilmoBasicAlert, QuilmoBasicAlertShow } from './kit/dialogs/QuilmoBasicAlert';
export { SecondEnterAlert } from './kit/dialogs/SecondEnterAlert';
export { SingleAlert } from './kit/dialogs/SingleAlert';
export { SingleInputAlert } from './kit/dialogs/SingleInputAlert';
export { LoadingView } from './kit/feedback/LoadingView';
export { ProgressHUD, ProgressHUDMaskType } from './kit/feedback/ProgressHUD';
export { StoreLoadingView } from './kit/feedback/StoreLoadingView';
export { toast, toastAnswerLost, toastBottom } from './kit/feedback/toast';
export { useIsLate } from './kit/feedback/useIsLate';
export { withProgress } from './kit/feedback/withProgress';
export { NavigationBackView } from './kit/headers/NavigationBackView';
export { NavigationHeader } from './kit/headers/NavigationHeader';
export { NavSearchBar } from './kit/headers/NavSearchBar';
export { SearchHeader, type SearchHeaderProps } from './kit/headers/SearchHeader';
export { useInterval } from './kit/hooks/useInterval';
export { useOnce } from './kit/hooks/useOnce';
export { useOneAtATime } from './kit/hooks/useOneAtATime';
export type { PictureFile } from './kit/host/formFile';
export { NATIVE_DRIVER } from './kit/host/nativeDriver';
export type { ExchangeRate } from './kit/host/ProvidedStoreState';
export { pictureForm } from './kit/host/pictureForm';
export { useExchangeRate } from './kit/host/useExchangeRate';
export { useRouteParams } from './kit/host/useRouteParams';
export { BasicInput } from './kit/inputs/BasicInput';
export {
  ClearButtonTextInput,
  type ClearButtonTextInputHandle,
  type ClearButtonTextInputProps,
} from './kit/inputs/ClearButtonTextInput';
export { ClearInput } from './kit/inputs/ClearInput';
export { CustomInput } from './kit/inputs/CustomInput';
export { FormScrollView } from './kit/inputs/FormScrollView';
export { LabelInput } from './kit/inputs/LabelInput';
export { LabelInput2 } from './kit/inputs/LabelInput2';
export { NumberInput } from './kit/inputs/NumberInput';
export { TextInputEffect } from './kit/inputs/TextInputEffect';
export { lazyComponent } from './kit/lazyComponent';
export { DotIndicator } from './kit/pager/DotIndicator';
export { IndicatorPager } from './kit/pager/IndicatorPager';
export { RadiusTabBar } from './kit/pager/RadiusTabBar';
export { SingleTitleViewPager } from './kit/pager/SingleTitleViewPager';
export { TabIndicator } from './kit/pager/TabIndicator';
export { shieldResult, shieldTaps, shieldToggle } from './kit/presses/ClosingShield';
export { GestureRoot } from './kit/presses/GestureRoot';
export { MovedRowsShield, RowShield } from './kit/presses/MovedRowsShield';
export { forgetPress } from './kit/presses/repeatPause';
export { TapShield } from './kit/presses/TapShield';
export { useDecision } from './kit/presses/useDecision';
export { AdvancedSettingRow } from './kit/selectors/AdvancedSettingRow';
export { DropDownView } from './kit/selectors/DropDownView';
export { PercentSelector } from './kit/selectors/PercentSelector';
export { QuilmoSwitch } from './kit/selectors/QuilmoSwitch';
export { SelectText } from './kit/selectors/SelectText';
export { SliderTopBar } from './kit/selectors/SliderTopBar';
export { SwitchTabBar, SwitchTabItem } from './kit/selectors/SwitchTabBar';
export { SwitchTabBar3, SwitchTabType } from './kit/selectors/SwitchTabBar3';
export { TitleSelector } from './kit/selectors/TitleSelector';
export { TouchableList } from './kit/selectors/TouchableList';
export { TradeGuideTipBar } from './kit/selectors/TradeGuideTipBar';
export { BottomSheetBackdropLayer2 } from './kit/sheets/BottomSheetBackdropLayer2';
export { default as CloseSheetButton } from './kit/sheets/CloseSheetButton';
export { CloseSheetsContext, useCloseSheets } from './kit/sheets/closeSheets';
export { ModalSheet, preloadSheets, type SnapPoint } from './kit/sheets/ModalSheet';
export { default as Radio } from './kit/sheets/Radio';
export { SelectorSheet } from './kit/sheets/SelectorSheet';
export { SheetContentWrap } from './kit/sheets/SheetContentWrap';
export { SheetScrollView } from './kit/sheets/SheetScrollView';
export { default as SheetTitle } from './kit/sheets/SheetTitle';
export { StackBottomSheet } from './kit/sheets/StackBottomSheet';
export { StackBottomSheetType, useAppSheet } from './kit/sheets/StackBottomSheetContext';
export { AutoTextView } from './kit/text/AutoTextView';
export { CurrencyText } from './kit/text/CurrencyText';
export { DashLine } from './kit/text/DashLine';
export { enlargedHeight } from './kit/text/enlargedHeight';
export { enlargedWidth } from './kit/text/enlargedWidth';
export { IconCoinMarket } from './kit/text/IconCoinMarket';
export { fractionAsPercent } from './kit/text/numberTexts';
export { OrderCardText } from './kit/text/OrderCardText';
export { PText } from './kit/text/PText';
export { TextFit } from './kit/text/TextFit';
export { pxToDp, UiUtils } from './kit/text/UiUtils';
export { GradientFill } from './kit/widgets/GradientFill';
export { HorizontalDivider } from './kit/widgets/HorizontalDivider';
export { ListHeaderSlot, ListWithHeader } from './kit/widgets/ListWithHeader';
export { moveFocusInto } from './kit/widgets/moveFocus';
export { OverlayView } from './kit/widgets/OverlayView';
export { PullToRefresh } from './kit/widgets/PullToRefresh';
export { useRefreshCount } from './kit/widgets/refreshCount';
export { LayerLevel, ScreenLayer } from './kit/widgets/ScreenLayer';
export { TradeSlider } from './kit/widgets/TradeSlider';
export { ViewEx } from './kit/widgets/ViewEx';
export { BuyAndSellView } from './manual/BuyAndSellView';
export { CustomOrderCardView as CustomOrderCard } from './manual/cards/CustomOrderCardView';
export { CustomOrderHistoryCard } from './manual/cards/CustomOrderHistoryCard';
export { examRoutes } from './manual/exam/examRoutes';
export { LeverageCoinAlertPageShow } from './manual/exam/LeverageCoinAlertPage';
export { LeverageCoinExam } from './manual/exam/LeverageCoinExam';
export { LeverageCoinExamFailed } from './manual/exam/LeverageCoinExamFailed';
export { LeverageCoinExamSuccess } from './manual/exam/LeverageCoinExamSuccess';
export { HistoryOrder } from './manual/history/HistoryOrder';
export { ManualOrderList, type ManualOrderListProps } from './manual/list/ManualOrderList';
export * from './manual/manualForms';
export { BidAskRatioBar } from './manual/orderBook/BidAskRatioBar';
export { transferOrderbookToOrderbookView } from './manual/orderBook/mergeOrderbook';
export { OrderbookView } from './manual/orderBook/OrderbookView';
export { PrecisionMenu } from './manual/orderBook/PrecisionMenu';
export { SymbolOrderBookView } from './manual/orderBook/SymbolOrderBookView';
export { TradeOrderBook } from './manual/orderBook/TradeOrderBook';
export { TradeAssistView } from './manual/pairHeader/TradeAssistView';
export { TradeTickerTitleBar, type TrendViewType } from './manual/pairHeader/TradeTickerTitleBar';
export { worthAndChange } from './manual/pairHeader/tickerChange';
export { SwapChooseCoin } from './manual/swap/SwapChooseCoin';
export type { SwapViewProps } from './manual/swap/SwapView';
export { type SwapCoinItem, type swapConfigType, swapQuote } from './manual/swap/swapFigures';
export { de as trade_ui_de } from './messages/de';
export { default as trade_ui_en, type TradeUiId } from './messages/en';
export { es as trade_ui_es } from './messages/es';
export { fr as trade_ui_fr } from './messages/fr';
export { id as trade_ui_id } from './messages/id';
export { it as trade_ui_it } from './messages/it';
export { ja as trade_ui_jp } from './messages/ja';
export { ko as trade_ui_ko } from './messages/ko';
export { vi as trade_ui_vi } from './messages/vi';
export { zhCN as trade_ui_zhCN } from './messages/zhCN';
export { zhTW as trade_ui_zhTW } from './messages/zhTW';
