/*
 * Shows two ready-made lists as pages and lets the user change which pairs they cover. A press on
 * the header's title opens the selector in a sheet; the choice goes to the host and also into
 * local state, which then updates the title. The lists arrive as finished nodes and are not
 * filtered here, so the host has to supply lists that match the reported choice.
 */
import { useColours, useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import type { SelectedPair } from '../../bots/list/orderSections';
import { HistoryOrderType, OrderPairType } from '../../bots/types/tradeEnums';
import { IndicatorPager } from '../../kit/pager/IndicatorPager';
import { TitleIndicator } from '../../kit/pager/TitleIndicator';
import { StackBottomSheetType, useAppSheet } from '../../kit/sheets/StackBottomSheetContext';
import { UiUtils } from '../../kit/text/UiUtils';
import { type PairScopeName, PairSelector, type PairSelectorProps } from './PairSelector';
import { PairTitle } from './PairTitle';

/**
 * Takes over only the selector props that the host must supply. This view sets `orderPairType` and
 * `changeLocalOrderPairType` itself.
 */
export interface HistoryOrderProps<Symbol extends SelectedPair>
  extends Pick<
    PairSelectorProps<Symbol>,
    'exchangeSymbolInfo' | 'setCurrentOrderPairType' | 'onSelectSymbolChanged' | 'navigation'
  > {
  botOrderList: ReactNode;
  manualOrderList: ReactNode;
  /** Without it, the view keeps the user's choice itself, and starts with all pairs. */
  currentOrderPairType?: OrderPairType;
  /** The page that is shown first: 0 for bots, 1 for manual orders. */
  currentPosition: number;
  /**
   * Gets the position of the page, numbered like `currentPosition`.
   */
  onVisibleChanged: (position: number) => void;
}

/**
 * One page with finished bots, another with finished manual orders. The screen's title names the
 * pairs that both pages cover.
 */
export const HistoryOrder = <Symbol extends SelectedPair>({
  botOrderList,
  manualOrderList,
  currentOrderPairType,
  currentPosition,
  onVisibleChanged,
  ...selector
}: HistoryOrderProps<Symbol>) => {
  const str = useStr();
  const { ground } = useColours();
  const appSheet = useAppSheet();
  const screen = useNavigation<NavigationProp<ParamListBase>>();
  const { exchangeSymbolInfo } = selector;
  // Updated on each choice, but read only while the host passes no `currentOrderPairType`. A host
  // that passes one must update it itself, or the title stays as it was.
  const [lastChoice, setLastChoice] = useState<PairScopeName>(HistoryOrderType.all);
  // The local choice is a name and the host's is an `OrderPairType`, so the name is looked up
  // before comparing. `??` also accepts 0 as a choice of the host.
  const isAll = (currentOrderPairType ?? OrderPairType[lastChoice]) === OrderPairType.all;

  // An effect event reads the latest props when the title is pressed, so new callbacks from the
  // host need no new header.
  const choosePairs = useEffectEvent(() =>
    appSheet.present(
      StackBottomSheetType.custom,
      <PairSelector
        {...selector}
        changeLocalOrderPairType={setLastChoice}
        orderPairType={isAll ? HistoryOrderType.all : HistoryOrderType.current}
      />,
      [UiUtils.autoHeight(420)],
    ),
  );
  // The navigator draws the header outside this component's tree, so the options must be set again
  // whenever something that the title or its background shows has changed.
  useEffect(() => {
    screen.setOptions({
      headerTitle: () => (
        <PairTitle
          isAll={isAll}
          exchangeSymbolInfo={exchangeSymbolInfo}
          onPress={() => choosePairs()}
        />
      ),
      headerStyle: { backgroundColor: ground },
    });
  }, [screen, isAll, exchangeSymbolInfo, ground]);

  return (
    <IndicatorPager
      pages={[
        { key: 'bot', title: str('order_history_bot'), children: botOrderList },
        { key: 'manual', title: str('order_history_manual'), children: manualOrderList },
      ]}
      initialPage={currentPosition}
      onPageSelected={onVisibleChanged}
      Indicator={TitleIndicator}
      style={{ backgroundColor: ground }}
    />
  );
};
