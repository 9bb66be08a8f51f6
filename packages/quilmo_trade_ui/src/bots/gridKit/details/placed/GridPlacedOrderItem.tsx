import { NumberCommonUtils, SafeDecimal, type Ticker } from '@kestrelvane/trade_lib';
import { coloursOf, type Str, type ThemeData } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { PText } from '../../../../kit/text/PText';
import type { PlacedOrder, PlacedRow } from './placedOrders';

interface GridPlacedOrderItemProps {
  theme: ThemeData;
  /** From 0, at the price. */
  index: number;
  item: PlacedRow;
  ticker?: Pick<Ticker, 'latest'>;
  $st: Str;
  /** The bot has no open order on this side. */
  noBuy: boolean;
  noSell: boolean;
}

/** How far the price has to go to fill an order. */
const distanceText = (price: string, latest: number | undefined): string =>
  latest ? NumberCommonUtils.toPercent(SafeDecimal.sub(price, latest).div(latest).mul(100)) : '--';

interface HalfProps {
  order?: PlacedOrder;
  number: number;
  distance: string;
  colour: string;
  textColour: string;
  isMirrored?: boolean;
}

/** A price moves the distances alone: all else stays as it is drawn. */
const Half = memo(({ order, number, distance, colour, textColour, isMirrored }: HalfProps) => (
  <View style={[styles.half, isMirrored && styles.mirrored]}>
    {order && (
      <>
        <View style={[styles.badge, { backgroundColor: colour }]}>
          <PText style={styles.number}>{number}</PText>
        </View>
        <PText style={[styles.figure, { color: textColour }]}>{order.price}</PText>
        <View style={styles.gap} />
        <PText style={[styles.figure, { color: textColour }]}>{distance}</PText>
      </>
    )}
  </View>
));

/** One buy and one sell that wait on both sides of the price. */
export const GridPlacedOrderItem = ({
  theme,
  index,
  item: { buyInfo, sellInfo },
  ticker,
  $st,
  noBuy,
  noSell,
}: GridPlacedOrderItemProps) => {
  const { rise, fall, textSoft, line } = coloursOf(theme);
  const isFirst = index === 0;
  const note = (id: string) => (
    <View style={[styles.half, styles.centred]}>
      <PText style={[styles.figure, { color: textSoft }]}>{isFirst ? $st(id) : ''}</PText>
    </View>
  );
  return (
    <View style={styles.row}>
      {noBuy ? (
        note('grid_detail_place_no_buy_order')
      ) : (
        <Half
          order={buyInfo}
          number={index + 1}
          distance={buyInfo ? distanceText(buyInfo.price, ticker?.latest) : ''}
          colour={rise}
          textColour={isFirst ? rise : textSoft}
        />
      )}
      <View style={[styles.divider, { backgroundColor: line }]} />
      {noSell ? (
        note('grid_detail_place_no_sell_order')
      ) : (
        <Half
          order={sellInfo}
          number={index + 1}
          distance={sellInfo ? distanceText(sellInfo.price, ticker?.latest) : ''}
          colour={fall}
          textColour={isFirst ? fall : textSoft}
          isMirrored
        />
      )}
    </View>
  );
};

export const ROW_HEIGHT = 25;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: ROW_HEIGHT, paddingHorizontal: 12 },
  half: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  mirrored: { flexDirection: 'row-reverse' },
  centred: { justifyContent: 'center' },
  divider: { width: 1, height: ROW_HEIGHT, marginHorizontal: 8 },
  badge: { minWidth: 18, height: 14, paddingHorizontal: 3, borderRadius: 3 },
  number: { fontSize: 10, lineHeight: 14, textAlign: 'center', color: 'white' },
  figure: { marginHorizontal: 4, fontSize: 12, lineHeight: 16, fontVariant: ['tabular-nums'] },
  gap: { flex: 1 },
});
