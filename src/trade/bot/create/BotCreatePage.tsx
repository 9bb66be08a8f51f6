import { LoadingView, type PrepareCreateOrder } from '@kestrelvane/quilmo_trade_ui';
import type { ExchangeOrderType } from '@kestrelvane/trade_lib';
import { Text, useStr, useTheme } from '@kestrelvane/ui_base';
import { Fragment, useCallback } from 'react';
import { StyleSheet } from 'react-native';
import { of } from 'rxjs';
import { ExpiredKeyRow } from '../../../keys/ExpiredKeyRow';
import { useSelectedDataProvider } from '../../../keys/useDataProvider';
import { OldPriceNote } from '../../../markets/live/OldPriceNote';
import type { CopyTradeData } from '../../../rank/copyTrade';
import { useTradeSelectedInfo } from '../../../store/tradeSelectedSlice';
import { WarningNote } from '../../../widgets/WarningNote';
import { useBalance, useTradeBalanceNotice, useTradeTicker } from '../../TradeProvider';
import { creationForms } from './creationForms';
import { reportCopy, setCopySource } from './matchedCopy';
import { useMatchedCopy } from './useMatchedCopy';

interface BotCreatePageProps {
  /** The selected bot type; undefined until the user has selected one. */
  orderType?: ExchangeOrderType;
  copyTradeData?: CopyTradeData;
  closeDrawer: () => void;
}

/**
 * The page with the form of the selected bot type. The form appears as soon as the price and the
 * balance are known.
 */
export const BotCreatePage = ({ orderType, copyTradeData, closeDrawer }: BotCreatePageProps) => {
  const str = useStr();
  const theme = useTheme();
  const selected = useTradeSelectedInfo();
  const ticker = useTradeTicker();
  const balance = useBalance();
  const balanceNotice = useTradeBalanceNotice();
  const tradeAPI = useSelectedDataProvider()?.api;
  const matchedCopy = useMatchedCopy(copyTradeData, orderType, balance);

  const prepareCreateOrder = useCallback<PrepareCreateOrder>(
    (request) => {
      if (matchedCopy) {
        setCopySource(request, matchedCopy);
        reportCopy('click_create', matchedCopy);
      }
      return of(true);
    },
    [matchedCopy],
  );
  const onCreateOrderSuccess = useCallback(() => {
    if (matchedCopy) reportCopy('success', matchedCopy);
    closeDrawer();
  }, [matchedCopy, closeDrawer]);

  // Hides the spinner when no bot type is selected: the drawer shows the bot menu then, not this
  // page.
  if (!orderType) return <LoadingView tipText="No orderType" isVisible={false} />;
  if (!ticker) return <LoadingView tipText={str('tips_loading_ticker')} />;
  // Shows that the key has expired, because the balance of such a key never loads.
  if (!balance && selected?.keyInfo.isExpired) {
    return <ExpiredKeyRow keyInfo={selected.keyInfo} style={styles.expired} />;
  }
  if (!balance) return <LoadingView tipText={str('tips_loading_balance')} />;
  if (!selected || !tradeAPI) return <LoadingView />;

  const renderForm = creationForms[orderType];
  if (!renderForm) {
    return (
      <Text style={[styles.note, { color: theme.colorText }]}>
        {`Not support order type: ${orderType}`}
      </Text>
    );
  }
  const form = renderForm({
    themeData: theme,
    $st: str,
    market: selected.keyInfo.exchange,
    symbol: selected.symbol,
    ticker,
    balance,
    tradeAPI,
    prepareCreateOrder,
    onCreateOrderSuccess,
    exchangeOrder: matchedCopy?.order,
  });
  return (
    <>
      <OldPriceNote ticker={ticker} precision={selected.symbol.precision} />
      <WarningNote text={balanceNotice} />
      {/* Several bot types share a form component. The key gives each type its own inputs. */}
      <Fragment key={orderType}>{form}</Fragment>
    </>
  );
};

const styles = StyleSheet.create({
  note: { padding: 15, fontSize: 14, lineHeight: 20 },
  expired: { minHeight: 44, marginTop: 16 },
});
