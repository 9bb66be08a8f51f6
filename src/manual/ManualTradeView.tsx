/*
 * Renders the card in which a user buys or sells by hand with the selected key and pair. The
 * chosen side is state of this card: the tabs set it, and the form and its tint read it. Ticker,
 * balance and data provider come from hooks and can each be missing, so the form waits for all
 * three and then trades through the provider's API. Notes on the price and the balance follow
 * below the form.
 */
import {
  BuyAndSellView,
  LoadingView,
  shieldTaps,
  useExchangeRate,
} from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, type ThemeData, useColours, useStr, useStyle } from '@kestrelvane/ui_base';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ExpiredKeyRow } from '../keys/ExpiredKeyRow';
import { useSelectedDataProvider } from '../keys/useDataProvider';
import { OldPriceNote } from '../markets/live/OldPriceNote';
import type { TradeSelectedInfo } from '../store/AppStoreState';
import { CreateOrderPrepare } from '../trade/CreateOrderPrepare';
import { useBalance, useTradeBalanceNotice, useTradeTicker } from '../trade/TradeProvider';
import { WarningNote } from '../widgets/WarningNote';
import { ManualTradeType, TradeTypeBar } from './TradeTypeBar';
import { useLeverageInfo } from './useLeverageInfo';

export const ManualTradeView = ({ selected }: { selected: TradeSelectedInfo }) => {
  const { keyInfo, symbol } = selected;
  const str = useStr();
  const { rise, fall } = useColours();
  const styles = useStyle(createStyles);
  const [side, setSide] = useState<ManualTradeType>(ManualTradeType.buy);
  const ticker = useTradeTicker();
  const balance = useBalance();
  const balanceNotice = useTradeBalanceNotice();
  const provider = useSelectedDataProvider();
  // Stays undefined for a pair without a leveraged token, so isLoading leaves it out: waiting for
  // it would keep the form of an ordinary pair hidden for good.
  const leverageCoinInfo = useLeverageInfo(keyInfo.exchange, symbol);
  const exchangeRate = useExchangeRate();

  // The warning of an expired key moves the form when it appears or disappears. The clean-up runs at
  // each change, but not at the first render.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change moves the form
  useLayoutEffect(() => shieldTaps, [keyInfo.isExpired]);

  const isBuy = side === ManualTradeType.buy;
  // The exact opposite of the form's condition, so the form and the loading view never show
  // together. With an expired key and missing data neither shows, and only the key's row and the
  // tabs remain.
  const isLoading = !ticker || !balance || !provider;
  // The ticker's tip goes first: if ticker and balance are both missing, the user reads about the
  // ticker. If only the provider is missing, this is false and the loading view gets no text.
  const loadingTip = (!ticker && 'tips_loading_ticker') || (!balance && 'tips_loading_balance');
  return (
    <View style={styles.card}>
      {keyInfo.isExpired && <ExpiredKeyRow keyInfo={keyInfo} style={styles.expired} />}
      <TradeTypeBar selectedType={side} setTradeType={setSide} />
      {ticker && balance && provider && (
        <>
          <BuyAndSellView
            isBuy={isBuy}
            leverageCoinInfo={leverageCoinInfo}
            symbol={symbol}
            ticker={ticker}
            balance={balance}
            tradeAPI={provider.api}
            prepareCreateOrder={CreateOrderPrepare}
            exchangeRate={exchangeRate}
            tintColor={isBuy ? rise : fall}
          />
          <OldPriceNote
            ticker={ticker}
            precision={symbol.precision}
            isBelowForm
            style={styles.notice}
          />
          <WarningNote text={balanceNotice} isBelowForm style={styles.notice} />
        </>
      )}
      {isLoading && !keyInfo.isExpired && (
        <LoadingView style={styles.loading} tipText={loadingTip ? str(loadingTip) : undefined} />
      )}
    </View>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    card: {
      margin: 12,
      padding: 12,
      paddingTop: 4,
      borderRadius: 12,
      backgroundColor: coloursOf(theme).surface,
    },
    expired: { minHeight: 40, marginTop: 8, marginHorizontal: 0 },
    loading: { minHeight: 290 },
    notice: { paddingTop: 8, paddingBottom: 0, paddingHorizontal: 0 },
  });
