import type { DateFormatter, LocaleRecord } from '@kestrelvane/ui_base';
import type { DefaultAreaIntervals, IndicatorSetting, Interval } from '../device/chartTypes';
import type { AccountInfo } from './accountSlice';
import type { AdConfig } from './adConfig';
import type { BotButtonSetting } from './botButtonSlice';
import type { AppThemeData } from './createThemeData';
import type { DrawerConfig } from './drawerSlice';
import type { ExchangeRateState } from './exchangeRateSlice';
import type { FavoriteSymbolList } from './favoriteSymbolSlice';
import type { KeyInfoList } from './keyInfoSlice';
import type { MixData } from './mixDataSlice';
import type { TickerPriceType } from './tickerPriceTypeSlice';
import type { TradeSelectedData } from './tradeSelectedSlice';

export interface AppStoreState {
  theme: AppThemeData;
  dateFormatter: DateFormatter;
  accountInfo: AccountInfo;
  exchangeRate: ExchangeRateState;
  locale: LocaleRecord;
  botButtonType: BotButtonSetting;
  drawerCfg: DrawerConfig;
  keyInfoList: KeyInfoList;
  favoriteSymbolList: FavoriteSymbolList;
  tradeSelectedData: TradeSelectedData;
  adConfig: AdConfig;
  mixData: MixData;
  klineInterval: Interval;
  defaultAreaSetting: DefaultAreaIntervals;
  indicatorSetting: IndicatorSetting;
  tickerPriceType: TickerPriceType;
}
