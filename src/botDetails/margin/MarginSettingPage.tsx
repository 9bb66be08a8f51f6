import { MarginSettingView, StoreLoadingView } from '@kestrelvane/quilmo_trade_ui';
import { type ExchangeOrder, ExchangeOrderType } from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useSignedInPage } from '../../account/useSignedInPage';
import { useAvailableBalance } from '../../keys/useAvailableBalance';
import { useDataProviderByKeyId } from '../../keys/useDataProvider';
import { useTicker } from '../../markets/live/useTicker';
import { useExchangeSymbol } from '../../markets/symbols/useExchangeSymbol';
import { useRouteParams } from '../../navigation/useRouteParams';
import { useKeyInfoList } from '../../store/keyInfoSlice';
import { useBotRecord } from '../useBotRecord';
import { useMarginTransfer } from './useMarginTransfer';

interface MarginSettingParams {
  orderId: string;
  orderInfo: ExchangeOrder;
}

/** The margin of one bot that may be liquidated. */
const MarginSettingPage = () => {
  const $st = useStr();
  const theme = useTheme();
  useSignedInPage();
  const { orderInfo } = useRouteParams<MarginSettingParams>();
  const { exchange, key_id, id, orderType, base, quote } = orderInfo ?? {};
  const tradeApi = useDataProviderByKeyId(key_id)?.api;
  const bot = useBotRecord(orderInfo, id, orderType, tradeApi);
  const transferMargin = useMarginTransfer(bot, tradeApi);

  const symbol = useExchangeSymbol(exchange, base, quote);
  const ticker = useTicker(exchange, base, quote);
  const keyInfo = useKeyInfoList().keyInfos.find((key) => key.key_id === key_id);
  const isFuture = orderType === ExchangeOrderType.gridFuture;
  const balance = useAvailableBalance(keyInfo && symbol && { keyInfo, isFuture, symbol });

  if (!bot || !symbol || !ticker || !balance) return <StoreLoadingView />;
  return (
    <MarginSettingView
      theme={theme}
      $st={$st}
      exchangeOrder={bot}
      symbol={symbol}
      ticker={ticker}
      balance={balance}
      transferMargin={transferMargin}
      orderKeyNotInLocal={false}
    />
  );
};

export default MarginSettingPage;
