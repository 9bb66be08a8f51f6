import { useColours, useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import type { SelectedPair } from '../../bots/list/orderSections';
import { HistoryOrderType, OrderPairType } from '../../bots/types/tradeEnums';
import { IndicatorPager } from '../../kit/pager/IndicatorPager';
import { TitleIndicator } from '../../kit/pager/TitleIndicator';
import { StackBottomSheetType, useAppSheet } from '../../kit/sheets/StackBottomSheetContext';
import { UiUtils } from '../../kit/text/UiUtils';
import { PairSelector, type PairSelectorProps } from './PairSelector';
import { PairTitle } from './PairTitle';

export interface HistoryOrderProps<Symbol extends SelectedPair>
  extends Pick<
    PairSelectorProps<Symbol>,
    'exchangeSymbolInfo' | 'setCurrentOrderPairType' | 'onSelectSymbolChanged' | 'navigation'
  > {
  botOrderList: ReactNode;
  manualOrderList: ReactNode;
  currentOrderPairType: OrderPairType;
  /** The page that is shown first: 0 for bots, 1 for manual orders. */
  currentPosition: number;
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
  ...choice
}: HistoryOrderProps<Symbol>) => {
  const str = useStr();
  const { ground } = useColours();
  const appSheet = useAppSheet();
  const screen = useNavigation<NavigationProp<ParamListBase>>();
  const { exchangeSymbolInfo } = choice;
  const isAll = currentOrderPairType === OrderPairType.all;

  const choosePairs = useEffectEvent(() =>
    appSheet.present(
      StackBottomSheetType.custom,
      <PairSelector
        {...choice}
        orderPairType={isAll ? HistoryOrderType.all : HistoryOrderType.current}
      />,
      [UiUtils.autoHeight(420)],
    ),
  );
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
