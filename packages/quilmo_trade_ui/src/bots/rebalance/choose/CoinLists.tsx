/*
 * Builds the four coin lists of the selection pages from two base lists: `SpotCoins`, which has
 * sections, and `LeveragedCoins`, which is flat and ends with a footer text. Both get their coins
 * from hooks that take the search text. How a row looks is passed in as a `RenderCoin` function,
 * one for choosing a single coin and one for choosing several. The selection itself lives with the
 * caller: a press only reports the symbol through `onChoose`.
 */
import type { ExchangeSymbol, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import type { ReactElement } from 'react';
import { FlatList, SectionList, StyleSheet } from 'react-native';
import { LoadingView } from '../../../kit/feedback/LoadingView';
import { PText } from '../../../kit/text/PText';
import { SRChooseCoinTools } from '../coins/SRChooseCoinTools';
import { SRChooseNoValueView } from './SRChooseNoValueView';
import { SRMultiChooseCoinItem } from './SRMultiChooseCoinItem';
import type { CoinMap } from './useCoinSelection';

interface CoinListProps {
  tradeAPI: TradeAPIImpl;
  onChoose: (symbol: ExchangeSymbol) => void;
  searchText: string;
}

type RenderCoin = (symbol: ExchangeSymbol) => ReactElement;

interface SpotProps extends CoinListProps {
  /**
   * Symbols handed to the list hooks as exceptions. Only the single-choice lists declare this
   * property; the multiple-choice lists mark chosen coins as selected instead.
   */
  except?: readonly ExchangeSymbol[];
  renderCoin: RenderCoin;
}

const keyOf = ({ symbol }: ExchangeSymbol) => symbol;

const SpotCoins = ({ tradeAPI, searchText, except, renderCoin }: SpotProps) => {
  const { textSoft } = useColours();
  // The hooks here, `useStr` in the argument included, must run before the early returns below, so
  // that each render calls the same hooks in the same order.
  const sections = SRChooseCoinTools.useSpotSectionList(tradeAPI, useStr(), searchText, except);
  // Undefined means that there is no result yet, an empty array that there are no coins to show.
  // This check must come first, because reading `length` of undefined would throw.
  if (!sections) return <LoadingView />;
  if (sections.length === 0) return <SRChooseNoValueView />;
  // With taps set to `handled`, pressing a coin while the search keyboard is open reaches the row
  // at once. By default, the first tap would only close the keyboard.
  return (
    <SectionList
      sections={sections}
      keyExtractor={keyOf}
      renderItem={({ item }) => renderCoin(item)}
      renderSectionHeader={({ section }) => (
        <PText style={[styles.header, { color: textSoft }]}>{section.name}</PText>
      )}
      stickySectionHeadersEnabled={false}
      keyboardShouldPersistTaps="handled"
    />
  );
};

const LeveragedCoins = ({
  tradeAPI,
  searchText,
  except,
  renderCoin,
  footerText,
}: SpotProps & { footerText: string }) => {
  const { textSoft } = useColours();
  const tokens = SRChooseCoinTools.useLeverageList(tradeAPI, searchText, except);
  if (!tokens) return <LoadingView />;
  if (tokens.length === 0) return <SRChooseNoValueView />;
  return (
    <FlatList
      data={tokens}
      keyExtractor={keyOf}
      renderItem={({ item }) => renderCoin(item)}
      ListFooterComponent={<PText style={[styles.footer, { color: textSoft }]}>{footerText}</PText>}
      contentContainerStyle={styles.tokens}
      keyboardShouldPersistTaps="handled"
    />
  );
};

type SingleChoiceProps = CoinListProps & Pick<SpotProps, 'except'>;

/**
 * The outer call binds the press handler, and the inner function then makes the row for each
 * symbol, which is the shape that the base lists expect.
 */
const renderRadio =
  (onPress: CoinListProps['onChoose']): RenderCoin =>
  (symbol) => <SRMultiChooseCoinItem symbol={symbol} onPress={onPress} isMultiple={false} />;

export const SRDoubleChooseCoinSpot = (props: SingleChoiceProps) => (
  <SpotCoins {...props} renderCoin={renderRadio(props.onChoose)} />
);

export const SRDoubleChooseCoinLeverage = (props: SingleChoiceProps & { footerText: string }) => (
  <LeveragedCoins {...props} renderCoin={renderRadio(props.onChoose)} />
);

interface MultipleChoiceProps extends CoinListProps {
  symbolMap: CoinMap;
  disableWhileNotSelect: boolean;
}

/**
 * Selection is looked up by `base`, not by `symbol`, so two symbols that share a base would both
 * show as selected. The map must therefore be keyed by base too.
 */
const renderCheckBox =
  ({ symbolMap, disableWhileNotSelect, onChoose }: MultipleChoiceProps): RenderCoin =>
  (symbol) => (
    <SRMultiChooseCoinItem
      symbol={symbol}
      onPress={onChoose}
      isSelect={symbolMap.has(symbol.base)}
      disableWhileNotSelect={disableWhileNotSelect}
    />
  );

export const SRMultiChooseCoinSpot = (props: MultipleChoiceProps) => (
  <SpotCoins {...props} renderCoin={renderCheckBox(props)} />
);

export const SRMultiChooseCoinLeverage = (props: MultipleChoiceProps) => (
  <LeveragedCoins
    {...props}
    footerText={useStr()('smart_multi_rebalance_leverage_coin_tip')}
    renderCoin={renderCheckBox(props)}
  />
);

const styles = StyleSheet.create({
  header: { marginHorizontal: 15, marginTop: 8, marginBottom: 10, fontSize: 13 },
  footer: { margin: 15, fontSize: 12, lineHeight: 18, textAlign: 'center' },
  tokens: { paddingTop: 10 },
});
