/*
 * Edits a local copy of the basket's coins and hands the whole list to the route's callback on
 * confirmation. Each cell reports a changed coin, which replaces the entry with the same `index`
 * in the state; the state then flows back into the cells. The prices come from a single reading of
 * the ticker stream, so a direction is derived from the price that the user sees. Leaving the page
 * without confirming drops the edits.
 */
import { getTradeDependencyInstance, SafeDecimal } from '@kestrelvane/trade_lib';
import type { SRCoinEntry } from '@kestrelvane/trade_processors';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { take } from 'rxjs';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { useRouteParams } from '../../../kit/host/useRouteParams';
import { FormScrollView } from '../../../kit/inputs/FormScrollView';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import { SRTriggerPriceSettingCell, type TickerMap } from './SRTriggerPriceSettingCell';

interface TriggerPriceParams {
  coins: readonly SRCoinEntry[];
  onCoinsChanged: (coins: SRCoinEntry[]) => void;
}

/**
 * While this is in use, each lookup gives undefined, so the cells treat the present price as
 * unknown.
 */
const noTickers: TickerMap = {};

/**
 * The coins' prices at the time when the page opens. They don't change while the user enters
 * trigger prices.
 */
const useTickerSnapshot = (): TickerMap => {
  const [tickers, setTickers] = useState(noTickers);
  useEffect(() => {
    // `take(1)` ends the subscription after the first map of tickers. A failing stream leaves the
    // empty map in place, and the empty handler keeps RxJS from reporting the error as unhandled.
    // Unsubscribing matters when the page closes before the first map arrives.
    const subscription = getTradeDependencyInstance()
      .getTickerWsStream()
      .pipe(take(1))
      .subscribe({ next: setTickers, error: () => {} });
    return () => subscription.unsubscribe();
  }, []);
  return tickers;
};

/** The page for the trigger prices of a basket's coins. Only the confirm button saves them. */
export const SRTriggerPriceSetting = () => {
  const $st = useStr();
  const { page, textSoft } = useColours();
  const navigation = useNavigation();
  const { coins: savedCoins = [], onCoinsChanged } = useRouteParams<TriggerPriceParams>();
  // The route's coins are only the initial value, so later renders keep the edits. Each `index`
  // has to be unique, because it is both the React key and the way to find the coin to replace.
  const [coins, setCoins] = useState(savedCoins);
  const tickerMap = useTickerSnapshot();

  // Passes on all coins in their saved order, including the quote coin that has no cell. Coins
  // with a direction go through as they are; the callback runs before the page is left.
  const confirm = () => {
    // A trigger price of 0 has no direction, so it is removed.
    onCoinsChanged?.(
      coins.map((coin) => (coin.condition_direction ? coin : { ...coin, condition: undefined })),
    );
    if (navigation.canGoBack()) navigation.goBack();
  };
  // `filter` makes a new array, so `sort` doesn't reorder the state. Comparing the other coin with
  // this one gives a descending order: "0.5" comes before "0.2". A coin without a symbol is
  // dropped too, since both sides of the test are undefined.
  const largestFirst = coins
    .filter(({ symbol }) => symbol?.base !== symbol?.quote)
    .sort((one, other) => new SafeDecimal(other.percent).comparedTo(one.percent));
  return (
    <FormScrollView style={{ backgroundColor: page }} contentContainerStyle={styles.form}>
      <PText style={[styles.note, { color: textSoft }]}>
        {$st('sr_trigger_price_setting_desc')}
      </PText>
      {largestFirst.map((coin) => (
        <SRTriggerPriceSettingCell
          key={coin.index}
          coin={coin}
          tickerMap={tickerMap}
          onCoinChange={(changed) =>
            setCoins((now) => now.map((each) => (each.index === changed.index ? changed : each)))
          }
        />
      ))}
      <TradeButton text={$st('trade_enter')} onPress={confirm} />
    </FormScrollView>
  );
};

const styles = StyleSheet.create({
  form: { padding: 15, paddingBottom: Constants.bottomOffset, gap: 18 },
  note: { fontSize: 13, lineHeight: 19 },
});
