/*
 * Parts of the trading screens for other host apps. This app itself uses none of them.
 */

export type { ThemeData as TradeUIThemeData } from '@kestrelvane/ui_base';
export {
  GridLeverageOrderCard,
  GridLeverageShortOrderCard,
  GridLoanOrderCard,
} from './bots/borrowingGrid/card/borrowingGridCards';
export { OrderCardHeadInfo } from './bots/card/OrderCardHeadInfo';
export { OrderCardItem } from './bots/card/OrderCardItem';
export { RenderBorderContainer } from './bots/card/RenderBorderContainer';
export { NormalAlert } from './bots/create/alerts/NormalAlert';
export { CheckMarketTradingCost } from './bots/create/CheckMarketTradingCost';
export { OrderCreator } from './bots/create/OrderCreator';
export { DocumentaryEvent } from './bots/events/DocumentaryEvent';
export { GridFutureOrderCard } from './bots/futureGrid/card/GridFutureOrderCard';
export { futurePositionRiskInfo } from './bots/futures/positionRisk';
export { useFuturePositionADLInfo } from './bots/futures/useFuturePositionADLInfo';
export {
  GridClassicOrderCard,
  GridProOrderCard,
  GridShortOrderCard,
  GridV3OrderCard,
} from './bots/grid/card/spotGridCards';
export { IGOrderCard } from './bots/infinityGrid/card/IGOrderCard';
export type { BotOrderListProps } from './bots/list/BotOrderListProps';
export {
  useBotOrdersTickerRest,
  useBotOrdersTickerWebsocket,
  useMarkTickerWebsocket,
} from './bots/list/cardTickerHooks';
export { GridOrderCard } from './bots/oldGrid/card/GridOrderCard';
export { cancelSingleOrder, cancelSingleOrderObserve } from './bots/stop/cancelSingleOrder';
export {
  type GridProCancelShowProps,
  gridProCancelShow,
} from './bots/stop/coinsSheet/gridProCancelShow';
export { GridProOperation } from './bots/stop/GridProOperation';
export { SLProOrderCard } from './bots/stopLimit/card/SLProOrderCard';
export { TtpOrderCard } from './bots/trailing/card/TtpOrderCard';
export * from './bots/types/hostEnums';
export type { CircleChartProps } from './kit/charts/CircleChart';
export type { PieDataInfo } from './kit/charts/PieChartV2';
export { AlertBaseActionsView } from './kit/dialogs/AlertBaseActionsView';
export { MultipleChoiceDialog } from './kit/dialogs/MultipleChoiceDialog';
export { baseToast } from './kit/feedback/toast';
export { NavigationLeft } from './kit/headers/NavigationLeft';
export { useVariable } from './kit/hooks/useVariable';
export { useWhyDidYouUpdate } from './kit/hooks/useWhyDidYouUpdate';
export { NumberInputParseValue } from './kit/inputs/NumberInputParseValue';
export { HeaderItem } from './kit/pager/HeaderItem';
export { TabBarComponent } from './kit/pager/TabBarComponent';
export { TabBarTop } from './kit/pager/TabBarTop';
export { SubMenu } from './kit/selectors/SubMenu';
export { TopSelectorBar } from './kit/selectors/TopSelectorBar';
export { BackPressSheetContainer } from './kit/sheets/BackPressSheetContainer';
export { BSNormalBackground } from './kit/sheets/BSNormalBackground';
export { BSNormalHandle } from './kit/sheets/BSNormalHandle';
export type { SheetSelectorItem } from './kit/sheets/Radio';
export { SingleBottomSheetModal } from './kit/sheets/SingleBottomSheetModal';
export { StackBottomSheetContext } from './kit/sheets/StackBottomSheetContext';
export { IconManager } from './kit/text/IconManager';
export { dp2px, px2dp, pxToDp1X } from './kit/text/UiUtils';
export { TradeSliderType } from './kit/widgets/TradeSlider';
export { WindBlank } from './kit/widgets/WindBlank';
export { LeverageCoinExamAlertContainer } from './manual/exam/LeverageCoinAlertPage';
export { LeverageCoinExamModel } from './manual/exam/LeverageCoinExamModel';
export { LeverageCoinExamQItem } from './manual/exam/LeverageCoinExamQItem';
export { formatNumber } from './manual/formatNumber';
export { PairSelector } from './manual/history/PairSelector';
export { BuyAndSellTabList, BuyAndSellTabSelectsEnum } from './manual/manualTradeConstants';
export type { OrderbookViewData } from './manual/orderBook/mergeOrderbook';
export { default as OrderBookPrecision } from './manual/orderBook/OrderBookPrecision';
export { PoppleView } from './manual/orderBook/PoppleView';
