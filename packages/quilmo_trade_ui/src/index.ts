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
export { type AlertAction, AlertBaseActionsView } from './dialogs/AlertBaseActionsView';
export { AlertBaseContainer } from './dialogs/AlertBaseContainer';
export {
  type OverlayHandle,
  OverlayRoot,
  setOverlayWrapper,
  showOverlay,
} from './dialogs/OverlayRoot';
export { SingleAlert } from './dialogs/SingleAlert';
export { LoadingView, type LoadingViewProps } from './feedback/LoadingView';
export { ProgressHUD, ProgressHUDMaskType } from './feedback/ProgressHUD';
export { StoreLoadingView } from './feedback/StoreLoadingView';
export type { ToastPosition } from './feedback/ToastView';
export { baseToast, toast, toastBottom } from './feedback/toast';
export { BasicInput } from './inputs/BasicInput';
export {
  ClearButtonTextInput,
  type ClearButtonTextInputHandle,
} from './inputs/ClearButtonTextInput';
export { ClearInput } from './inputs/ClearInput';
export { CustomInput, type CustomInputHandle } from './inputs/CustomInput';
export { LabelInput, type LabelInputProps } from './inputs/LabelInput';
export { LabelInput2, type LabelInput2Props } from './inputs/LabelInput2';
export { NumberInput, type NumberInputHandle, type NumberInputProps } from './inputs/NumberInput';
export { NumberInputParseValue } from './inputs/NumberInputParseValue';
export { TextInputEffect } from './inputs/TextInputEffect';
export { default as trade_ui_en, type TradeUiId } from './messages/en';
export type { ExchangeRate } from './shared/ProvidedStoreState';
export { useExchangeRate } from './shared/useExchangeRate';
export { useRouteParams } from './shared/useRouteParams';
export { useVariable } from './shared/useVariable';
export { useWhyDidYouUpdate } from './shared/useWhyDidYouUpdate';
export { CloseSheetsContext, useCloseSheets } from './sheets/closeSheets';
export { ModalSheet, type ModalSheetProps, type SnapPoint } from './sheets/ModalSheet';
export { AutoTextView } from './text/AutoTextView';
export { CurrencyText } from './text/CurrencyText';
export { DashLine } from './text/DashLine';
export { IconCoinMarket } from './text/IconCoinMarket';
export { IconManager } from './text/IconManager';
export { PText, type PTextProps } from './text/PText';
export { TextFit } from './text/TextFit';
export { TouchableOpacity, type TouchableOpacityProps } from './text/TouchableOpacity';
export { dp2px, px2dp, pxToDp, pxToDp1X, UiUtils } from './text/UiUtils';
export { CircleChart, type CircleChartProps } from './widgets/CircleChart';
export { GradientButton } from './widgets/GradientButton';
export { HeaderItem } from './widgets/HeaderItem';
export { PieChartV2, type PieDataInfo } from './widgets/PieChartV2';
export { RadiusTabBar } from './widgets/RadiusTabBar';
export { TabBarComponent, type TabEntry } from './widgets/TabBarComponent';
export {
  type ProgressChangeEvent,
  TradeSlider,
  type TradeSliderProps,
  TradeSliderType,
} from './widgets/TradeSlider';
