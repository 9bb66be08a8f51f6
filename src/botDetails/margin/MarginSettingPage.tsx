/*
 * Shows the margin settings of the bot passed in the route. The trade API chosen for this bot
 * serves both useBotRecord, which supplies the record on display, and useMarginTransfer, which
 * watches that record for the result of a transfer. Whether the bot's API key is listed, deleted
 * or expired decides if a balance is requested and which view appears.
 */
import { MarginSettingView, StoreLoadingView, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID, type ExchangeOrder, ExchangeOrderType } from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { useCloseOnSignOut } from '../../account/useCloseOnSignOut';
import { useAvailableBalance } from '../../keys/balances/useAvailableBalance';
import { useBalanceNotice } from '../../keys/balances/useBalanceNotice';
import { ExpiredKeyRow } from '../../keys/ExpiredKeyRow';
import { useAreKeysKnown } from '../../keys/useAreKeysKnown';
import { OldPriceNote } from '../../markets/live/OldPriceNote';
import { useTicker } from '../../markets/live/useTicker';
import { useExchangeSymbol } from '../../markets/symbols/useExchangeSymbol';
import { useKeyInfoList } from '../../store/keyInfoSlice';
import { WarningNote } from '../../widgets/WarningNote';
import { useBotApi } from '../useBotApi';
import { useBotRecord } from '../useBotRecord';
import { useMarginTransfer } from './useMarginTransfer';

interface MarginSettingParams {
  orderId: string;
  orderInfo: ExchangeOrder;
}

/**
 * Given to the view when the key is gone, since no balance is requested then.
 */
const NO_BALANCE = { baseAvailable: 0, quoteAvailable: 0 };

const MarginSettingPage = () => {
  const $st = useStr();
  const theme = useTheme();
  useCloseOnSignOut();
  const { orderInfo } = useRouteParams<MarginSettingParams>();
  // The empty object lets the hooks below run with undefined values when the route brings no
  // orderInfo, where destructuring undefined would throw.
  const { exchange, key_id, id, orderType, base, quote } = orderInfo ?? {};
  const tradeApi = useBotApi(orderInfo);
  const bot = useBotRecord(orderInfo, id, orderType, tradeApi);
  const transferMargin = useMarginTransfer(bot, tradeApi);

  const symbol = useExchangeSymbol(exchange, base, quote);
  const ticker = useTicker(exchange, base, quote);
  const key = useKeyInfoList().keyInfos.find((keyInfo) => keyInfo.key_id === key_id);
  const areKeysKnown = useAreKeysKnown();
  // The bot's API key counts as deleted when the user's list of keys doesn't hold it, except on the
  // operator's exchange: its keys also work without being listed.
  const isKeyGone = areKeysKnown && !key && exchange !== ExchangeID.QUILMOV2;
  // Selects the account to query: a futures grid reads the futures balance, a leveraged grid the
  // spot one.
  const isFuture = orderType === ExchangeOrderType.gridFuture;
  // The request waits for the symbol and is left out for a deleted key. Once the keys are known,
  // an unlisted key on KuCoin blocks it, but one on QUILMOV2 does not.
  const canQueryBalance = !isKeyGone && exchange && key_id && symbol;
  const balanceRequest = canQueryBalance
    ? { keyInfo: { exchange, key_id }, isFuture, symbol }
    : undefined;
  const balance = useAvailableBalance(balanceRequest);
  // An expired key gets no balance notice, though its balance is still requested above.
  const balanceNotice = useBalanceNotice(key?.isExpired ? undefined : balanceRequest);

  // Has to come before the loading check, which would otherwise hide the expired key behind a
  // loading view. If there is a balance, the page stays usable despite the expired key.
  if (key?.isExpired && !balance) return <ExpiredKeyRow keyInfo={key} style={styles.expired} />;
  // A deleted key never gets a balance, so counting it as loading would keep the page waiting
  // forever.
  const isBalanceLoading = !balance && !isKeyGone;
  if (!bot || !symbol || !ticker || isBalanceLoading) return <StoreLoadingView />;
  return (
    <>
      <OldPriceNote ticker={ticker} precision={symbol.precision} />
      <WarningNote text={balanceNotice} />
      <MarginSettingView
        theme={theme}
        $st={$st}
        exchangeOrder={bot}
        symbol={symbol}
        ticker={ticker}
        balance={balance ?? NO_BALANCE}
        transferMargin={transferMargin}
        orderKeyNotInLocal={isKeyGone}
      />
    </>
  );
};

export default MarginSettingPage;

const styles = StyleSheet.create({ expired: { minHeight: 40, marginTop: 12 } });
