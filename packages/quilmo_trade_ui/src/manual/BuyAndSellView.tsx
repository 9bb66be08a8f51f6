/*
 * Shows a tab for each order type and the panel of the chosen one, without rendering the form
 * again for each new price. BuyAndSellView takes the ticker out of its props, keeps it in a ref
 * and hands down getTicker, which stays the same function. The memoised OrderForm therefore sees
 * unchanged props. It holds the chosen order type, and SingleTradeContainer picks the panel for
 * it.
 */
import { coloursOf, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { memo, useCallback, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ButtonText } from '../kit/buttons/ButtonText';
import type { ExchangeRate } from '../kit/host/ProvidedStoreState';
import { lazyComponent } from '../kit/lazyComponent';
import { Constants } from '../kit/text/Constants';
import { LimitOrderPanel } from './limit/LimitOrderPanel';
import { ManualTradeType } from './manualTradeConstants';
import { MarketOrderPanel } from './market/MarketOrderPanel';
import type { ManualPanelProps, OrderPanelProps } from './panel/ManualPanelProps';

export interface BuyAndSellViewProps
  extends Omit<ManualPanelProps, 'publisherList' | 'userId' | 'exchangeOrder'> {
  exchangeRate: ExchangeRate;
  tintColor: string;
}

/**
 * Swaps the ticker for a function that reads it. As a prop, the ticker would change with each
 * price and defeat the memo on OrderForm.
 */
interface OrderFormProps
  extends Omit<BuyAndSellViewProps, 'ticker'>,
    Pick<OrderPanelProps, 'getTicker'> {}

interface SingleTradeContainerProps extends Omit<OrderFormProps, 'tintColor'> {
  tradeType: ManualTradeType;
  setTradeType: (tradeType: ManualTradeType) => void;
}

const { limit_order, market_order, grid_order } = ManualTradeType;

/**
 * The panel for ladders is only loaded on demand: few users place ladders, and it needs the ladder
 * bots' code.
 */
const SeparateOrderPanel = lazyComponent(() =>
  import('./ladder/SeparateOrderPanel').then((panel) => panel.SeparateOrderPanel),
);

/**
 * The panel of the selected order type. It stays mounted when the side, the pair or the balances
 * change. Every panel empties its inputs for another pair; only that for limit orders keeps them for
 * the other side.
 */
export const SingleTradeContainer = ({
  tradeType,
  setTradeType,
  exchangeRate,
  ...panel
}: SingleTradeContainerProps) => {
  // Lets the market panel switch the form to limit orders. The hook stands before the switch
  // because hooks must run in the same order for each order type.
  const selectLimit = useCallback(() => setTradeType(limit_order), [setTradeType]);
  // Another order type means another component, so React unmounts the old panel and drops the
  // state it held itself.
  switch (tradeType) {
    case grid_order:
      return <SeparateOrderPanel {...panel} />;
    case limit_order:
      return <LimitOrderPanel {...panel} exchangeRate={exchangeRate} />;
    case market_order:
      return <MarketOrderPanel {...panel} onSelectLimit={selectLimit} />;
    default:
      return null;
  }
};

/**
 * The memo compares props one by one by identity. A parent that builds a new object or callback
 * for a prop at each price makes the whole form render again.
 */
const OrderForm = memo(function OrderForm({ tintColor, ...panel }: OrderFormProps) {
  const str = useStr();
  const styles = useStyle(createStyles);
  // Held here and not in a panel, so the chosen tab survives a change of side or pair.
  const [tradeType, setTradeType] = useState<ManualTradeType>(limit_order);
  // Only the name of the ladder tab follows the side. Its key is the order type, so the tab itself
  // stays mounted.
  const tabs = [
    [limit_order, 'limit_order'],
    [market_order, 'market_order'],
    [grid_order, panel.isBuy ? 'separate_buy' : 'separate_sell'],
  ] as const;
  return (
    <View style={styles.view}>
      <View role="tablist" style={styles.tabs}>
        {tabs.map(([type, name]) => {
          const isChosen = type === tradeType;
          return (
            <Pressable
              key={type}
              role="tab"
              aria-selected={isChosen}
              onPress={() => setTradeType(type)}
              hitSlop={{ top: 5, bottom: 5 }}
              style={[styles.tab, isChosen && { borderWidth: 1, borderColor: tintColor }]}
            >
              <ButtonText style={[styles.name, isChosen && [styles.chosen, { color: tintColor }]]}>
                {str(name)}
              </ButtonText>
            </Pressable>
          );
        })}
      </View>
      <SingleTradeContainer {...panel} tradeType={tradeType} setTradeType={setTradeType} />
    </View>
  );
});

/** The form for manual orders, with a tab each for limit orders, market orders and ladders. */
export const BuyAndSellView = ({ ticker, ...form }: BuyAndSellViewProps) => {
  const latestTicker = useRef(ticker);
  // Written at each render, so a press after a new price finds that price.
  latestTicker.current = ticker;
  // Reads the ref when called. Call it at the moment the price is needed: a result kept from an
  // earlier render may be out of date.
  const getTicker = useCallback(() => latestTicker.current, []);
  return <OrderForm {...form} getTicker={getTicker} />;
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    view: { gap: 18 },
    tabs: { flexDirection: 'row', gap: 6 },
    tab: {
      flex: 1,
      height: 34,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 4,
      borderWidth: 0.5,
      borderRadius: 8,
      borderColor: colours.edge,
    },
    name: { fontSize: 12, color: colours.textSoft },
    chosen: { fontWeight: Constants.bold },
  });
};
