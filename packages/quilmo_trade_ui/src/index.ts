export { type ThemeData as TradeUIThemeData, ThemeName } from '@kestrelvane/ui_base';
export { BotTradeButton } from './buttons/BotTradeButton';
export { CancelEnterCell } from './buttons/CancelEnterCell';
export { CreateButton } from './buttons/CreateButton';
export { FSAActionFooter } from './buttons/FSAActionFooter';
export { HorizontalDivider } from './buttons/HorizontalDivider';
export { JumpRowButton } from './buttons/JumpRowButton';
export { PButton, type PButtonProps } from './buttons/PButton';
export { PButtonType } from './buttons/pButtonLook';
export { TradeButton } from './buttons/TradeButton';
export { ViewEx } from './buttons/ViewEx';
export { WindBlank } from './buttons/WindBlank';
export type { CheckItem, CheckItemViewProps } from './checkItems/CheckItem';
export { CheckItemPage, type CheckItemPageParams } from './checkItems/CheckItemPage';
export { CheckItemSheet } from './checkItems/CheckItemSheet';
export { CheckItemView } from './checkItems/CheckItemView';
export { CheckItemView2 } from './checkItems/CheckItemView2';
export { CheckRow } from './checkItems/CheckRow';
export { NormalAlert } from './create/alerts/NormalAlert';
export type * from './create/BaseTradingProps';
export { GridTradingClassic, type GridTradingClassicProps } from './create/grid/GridTradingClassic';
export { GridTradingClassicAI } from './create/grid/GridTradingClassicAI';
export {
  GridTradingClassicManual,
  type GridTradingClassicManualHandle,
  type GridTradingClassicManualProps,
} from './create/grid/GridTradingClassicManual';
export { OrderCreator } from './create/OrderCreator';
export { type AlertAction, AlertBaseActionsView } from './dialogs/AlertBaseActionsView';
export { AlertBaseContainer } from './dialogs/AlertBaseContainer';
export { CommonAlertSheet } from './dialogs/CommonAlertSheet';
export {
  type CommonAlertAnswer,
  commonAlertShow,
  commonAlertShowObserve,
  destroy,
} from './dialogs/commonAlert';
export type { Publisher, TotalAssetQuery, TotalAssets } from './dialogs/notePrompt';
export {
  type OverlayHandle,
  OverlayRoot,
  setOverlayWrapper,
  showOverlay,
} from './dialogs/OverlayRoot';
export { QuilmoBasicAlert, QuilmoBasicAlertShow } from './dialogs/QuilmoBasicAlert';
export { SecondEnterAlert } from './dialogs/SecondEnterAlert';
export { SingleAlert } from './dialogs/SingleAlert';
export { SingleInputAlert } from './dialogs/SingleInputAlert';
export { LoadingView, type LoadingViewProps } from './feedback/LoadingView';
export { ProgressHUD, ProgressHUDMaskType } from './feedback/ProgressHUD';
export { StoreLoadingView } from './feedback/StoreLoadingView';
export type { ToastPosition } from './feedback/ToastView';
export { baseToast, toast, toastBottom } from './feedback/toast';
export {
  calcLiquidatePriceAfterMargin,
  type FuturePositionRisk,
  futurePositionRiskInfo,
} from './futures/positionRisk';
export { useFuturePositionADLInfo } from './futures/useFuturePositionADLInfo';
export { NavigationBackView } from './headers/NavigationBackView';
export { NavigationHeader } from './headers/NavigationHeader';
export { NavigationLeft } from './headers/NavigationLeft';
export { NavSearchBar } from './headers/NavSearchBar';
export { SearchHeader, type SearchHeaderProps } from './headers/SearchHeader';
export { SingleTitleViewPager } from './headers/SingleTitleViewPager';
export { BasicInput } from './inputs/BasicInput';
export {
  ClearButtonTextInput,
  type ClearButtonTextInputHandle,
  type ClearButtonTextInputProps,
} from './inputs/ClearButtonTextInput';
export { ClearInput } from './inputs/ClearInput';
export { CustomInput, type CustomInputHandle } from './inputs/CustomInput';
export { LabelInput, type LabelInputProps } from './inputs/LabelInput';
export { LabelInput2, type LabelInput2Props } from './inputs/LabelInput2';
export { NumberInput, type NumberInputHandle, type NumberInputProps } from './inputs/NumberInput';
export { NumberInputParseValue } from './inputs/NumberInputParseValue';
export { TextInputEffect } from './inputs/TextInputEffect';
export { default as trade_ui_en, type TradeUiId } from './messages/en';
export { cancelSingleOrder, cancelSingleOrderObserve } from './orderActions/cancelSingleOrder';
export type { FSAOrderActionRequest } from './orderActions/FSAOrderActionRequest';
export { GridProOperation, type GridProOperationProps } from './orderActions/GridProOperation';
export { type GridProCancelShowProps, gridProCancelShow } from './orderActions/gridProCancelShow';
export { GridClassicOrderCard } from './orderCards/GridClassicOrderCard';
export {
  GridLeverageOrderCard,
  GridLeverageShortOrderCard,
  GridLoanOrderCard,
  GridProOrderCard,
  GridShortOrderCard,
  GridV3OrderCard,
} from './orderCards/gridFamilyCards';
export { OrderCardHeadInfo } from './orderCards/OrderCardHeadInfo';
export { OrderCardItem } from './orderCards/OrderCardItem';
export { RenderBorderContainer } from './orderCards/RenderBorderContainer';
export { default as TradeConfig } from './orderCards/TradeConfig';
export { BotOrderList } from './orderList/BotOrderList';
export type { BotOrderListHandle, BotOrderListProps } from './orderList/BotOrderListProps';
export { botOrderDataRequest } from './orderList/botOrderDataRequest';
export * from './orderList/cardLayout';
export {
  type OrderSection,
  useBotOrdersTickerRest,
  useBotOrdersTickerWebsocket,
  useMarkTickerWebsocket,
} from './orderList/cardTickerHooks';
export * from './orderList/cardTickers';
export type * from './orderList/OrderCardProps';
export * from './orderList/orderSections';
export * from './orderList/unique';
export { DotIndicator } from './pager/DotIndicator';
export {
  IndicatorPager,
  type IndicatorPagerHandle,
  type PagerIndicatorProps,
  type PagerPage,
} from './pager/IndicatorPager';
export { TabIndicator } from './pager/TabIndicator';
export { TitleIndicator } from './pager/TitleIndicator';
export { AdvancedSettingRow } from './selectors/AdvancedSettingRow';
export { type DropDownHandle, type DropDownItem, DropDownView } from './selectors/DropDownView';
export { PercentSelector } from './selectors/PercentSelector';
export { QuilmoSwitch } from './selectors/QuilmoSwitch';
export { SelectText } from './selectors/SelectText';
export { SliderTopBar } from './selectors/SliderTopBar';
export { SwitchTabBar, SwitchTabItem } from './selectors/SwitchTabBar';
export { SwitchTabBar3, SwitchTabType } from './selectors/SwitchTabBar3';
export { TitleSelector } from './selectors/TitleSelector';
export { TradeGuideTipBar } from './selectors/TradeGuideTipBar';
export { type BotFilterInfo, BotFilterProvider } from './shared/BotFilterProvider';
export { type DocumentaryCommand, DocumentaryEvent } from './shared/DocumentaryEvent';
export { NATIVE_DRIVER } from './shared/nativeDriver';
export * from './shared/orderCardEnums';
export type { ExchangeRate } from './shared/ProvidedStoreState';
export * from './shared/tradeEnums';
export { useExchangeRate } from './shared/useExchangeRate';
export { useInterval } from './shared/useInterval';
export { useRouteParams } from './shared/useRouteParams';
export { useVariable } from './shared/useVariable';
export { useWhyDidYouUpdate } from './shared/useWhyDidYouUpdate';
export { BackPressSheetContainer } from './sheets/BackPressSheetContainer';
export { BottomSheetBackdropLayer2 } from './sheets/BottomSheetBackdropLayer2';
export { BSNormalBackground } from './sheets/BSNormalBackground';
export { BSNormalHandle } from './sheets/BSNormalHandle';
export { default as CloseSheetButton } from './sheets/CloseSheetButton';
export { CloseSheetsContext, useCloseSheets } from './sheets/closeSheets';
export {
  ModalSheet,
  type ModalSheetProps,
  preloadSheets,
  type SnapPoint,
} from './sheets/ModalSheet';
export { default as Radio, type SheetSelectorItem } from './sheets/Radio';
export { SelectorSheet } from './sheets/SelectorSheet';
export { SheetContentWrap } from './sheets/SheetContentWrap';
export { SheetScrollView } from './sheets/SheetScrollView';
export { default as SheetTitle } from './sheets/SheetTitle';
export { type SheetModalHandle, SingleBottomSheetModal } from './sheets/SingleBottomSheetModal';
export { StackBottomSheet } from './sheets/StackBottomSheet';
export {
  type AppSheetHandle,
  type SheetOptions,
  StackBottomSheetContext,
  StackBottomSheetType,
  useAppSheet,
} from './sheets/StackBottomSheetContext';
export { AutoTextView } from './text/AutoTextView';
export { CurrencyText } from './text/CurrencyText';
export { DashLine } from './text/DashLine';
export { IconCoinMarket } from './text/IconCoinMarket';
export { IconManager } from './text/IconManager';
export { OrderCardText } from './text/OrderCardText';
export { PText, type PTextProps } from './text/PText';
export { TextFit } from './text/TextFit';
export { TouchableOpacity, type TouchableOpacityProps } from './text/TouchableOpacity';
export { dp2px, px2dp, pxToDp, pxToDp1X, UiUtils } from './text/UiUtils';
export { CircleChart, type CircleChartProps } from './widgets/CircleChart';
export { GradientButton } from './widgets/GradientButton';
export { GradientFill } from './widgets/GradientFill';
export { HeaderItem } from './widgets/HeaderItem';
export {
  type ChartFrame,
  type ChartPoint,
  type ChartSize,
  ticks,
} from './widgets/lineChart/chartFrame';
export { LineChart } from './widgets/lineChart/LineChart';
export { OverlayView } from './widgets/OverlayView';
export { PieChartV2, type PieDataInfo } from './widgets/PieChartV2';
export { PullToRefresh } from './widgets/PullToRefresh';
export { RadiusTabBar } from './widgets/RadiusTabBar';
export { TabBarComponent, type TabEntry } from './widgets/TabBarComponent';
export { TabBarTop } from './widgets/TabBarTop';
export { TapShield } from './widgets/TapShield';
export {
  type ProgressChangeEvent,
  TradeSlider,
  type TradeSliderProps,
  TradeSliderType,
} from './widgets/TradeSlider';
